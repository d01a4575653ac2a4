/*
 * Registers the channels, retry rules, credentials and logging for gRPC, and the client factory
 * made from them. When the factory is asked for, it takes the channel configurations with their
 * interceptors from the kit; if that fails, it is made from bare ones.
 */
using Brisko.Core;
using Brisko.Core.Net.Engine;
using Brisko.Core.QLogger;
using Brisko.Plenk.Grpc;
using Brisko.Plenk.Services.Common;
using Grpc.Core;
using Grpc.Net.Client.Configuration;
using Microsoft.Extensions.Logging;

namespace Lexaloo.App;

/// <summary>The way to the services that are called by remote procedures.</summary>
public sealed class PlenkDependencyLexalooGrpc
    : Plenk.Dependency<PlenkDependencyLexalooServices, PlenkDependencyCoreNetEngine>
{
    private const int LeastDeadlineMs = 500;

    /// <summary>
    /// MethodName.Default makes this hold for methods without a rule of their own. The first call
    /// counts among the 5 attempts, so there are at most 4 retries, only after Unavailable. The
    /// backoff grows over 2, 4, 8 and 16 seconds, before jitter, and so stays below the limit of
    /// 30. RetryPolicy is written in full because this namespace has a record of that name.
    /// </summary>
    private static readonly ServiceConfig Service = new()
    {
        MethodConfigs =
        {
            new MethodConfig
            {
                Names = { MethodName.Default },
                RetryPolicy = new Grpc.Net.Client.Configuration.RetryPolicy
                {
                    MaxAttempts = 5,
                    InitialBackoff = TimeSpan.FromSeconds(2),
                    BackoffMultiplier = 2,
                    MaxBackoff = TimeSpan.FromSeconds(30),
                    RetryableStatusCodes = { StatusCode.Unavailable },
                },
            },
        },
    };

    public override void Init(Plenk.Builder plenkBuilder)
    {
        // Registered as an array, which is the type that MakeFactory asks for.
        plenkBuilder.SetFactory(kit => ApplyRuntimeConfigurationTo(Channels(kit), kit));
        plenkBuilder.Set(Service);
        plenkBuilder.SetFactory(PlenkCallCredentialsBuilder.Build);
        plenkBuilder.Set<ILoggerFactory>(new QLoggerLoggerFactory());
        plenkBuilder.SetFactory(MakeFactory);
        plenkBuilder.SetFactory<IGrpcClientFactory>(kit => kit.Get<GrpcClientFactory>());
    }

    /// <summary>New ones each time, since each kit adds its own watchers.</summary>
    private static GrpcChannelConfiguration[] Channels(Plenk.Initializer kit)
    {
        // An address set in AppInfo wins; an empty one means the common service address.
        var own = kit.Get<AppInfo>().DictionaryServiceAddress;
        return
        [
            new GrpcChannelConfiguration
            {
                // nameof yields only the last part, "DictionaryClient", without the namespace.
                Clients = { nameof(Lexaloo.Services.Dictionary.Dictionary.DictionaryClient) },
                Address = own.Length > 0 ? own : kit.Get<ServicesSettings>().BriskoServiceUrl,
                DefaultDeadlineMs = 5000,
                GrpcWebMode = "GrpcWeb",
                RequiresAuthorization = true,
            },
        ];
    }

    /// <summary>
    /// Changes the configurations it is given and returns the same array. Run twice on one array,
    /// it would add the interceptors twice.
    /// </summary>
    private static GrpcChannelConfiguration[] ApplyRuntimeConfigurationTo(
        GrpcChannelConfiguration[] configurations,
        Plenk.Initializer kit
    )
    {
        foreach (var configuration in configurations)
        {
            configuration.Interceptors.Add(
                new GrpcInterceptorLexaloo(
                    configuration,
                    kit.Get<QSRServiceSettings>().UserAgent,
                    kit.Get<TelemetryHandleFactory>()
                )
            );
            configuration.Interceptors.Add(new GrpcCallOptionsInterceptor(configuration, LeastDeadlineMs));
        }
        return configurations;
    }

    /// <summary>
    /// The try also covers getting the configurations, so an error while the interceptors are set
    /// up leads to the fallback as well.
    /// </summary>
    private static GrpcClientFactory MakeFactory(Plenk.Initializer kit)
    {
        try
        {
            return Make(kit.Get<GrpcChannelConfiguration[]>());
        }
        catch (Exception e)
        {
            Log<PlenkDependencyLexalooGrpc>.Error(
                e,
                "Failed to construct GrpcClientFactory from runtime arguments, reverting to staticConfiguration."
            );
            // These channels lack the interceptors, so their calls carry no user agent from here
            // and are not measured. An error in this second attempt goes to the caller.
            return Make(Channels(kit));
        }

        // Asks the kit for the other parts on each attempt; only the channels differ between the
        // two.
        GrpcClientFactory Make(GrpcChannelConfiguration[] channels) =>
            new(channels, kit.Get<ServiceConfig>(), kit.Get<CallCredentials>(), kit.Get<ILoggerFactory>());
    }
}
