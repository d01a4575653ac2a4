using System.Collections.Frozen;
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

public sealed partial record ServicesSettings
{
    private static readonly FrozenDictionary<BriskoServicesEnvironment, string> BriskoServicesUrls = new Dictionary<
        BriskoServicesEnvironment,
        string
    >
    {
        [BriskoServicesEnvironment.Production] = "https://api.brisko.example/",
        [BriskoServicesEnvironment.Staging] = "https://api.staging.brisko.example/",
        [BriskoServicesEnvironment.Internal] = "https://api.internal.brisko.example/",
        [BriskoServicesEnvironment.GlobalAccelerator] = "https://api.global.brisko.example/",
    }.ToFrozenDictionary();

    public sealed class Builder()
    {
        /// <summary>Starts from the given settings, but doesn't allow answers without a text.</summary>
        public Builder(ServicesSettings settings)
            : this()
        {
            BriskoAppId = settings.BriskoAppId;
            BriskoNetworkAppId = settings.BriskoNetworkAppId;
            BriskoServiceUrl = settings.BriskoServiceUrl;
            ServiceTimeoutTimeSpan = settings.ServiceTimeoutTimeSpan;
            ThreadDispatcher = settings.ThreadDispatcher;
            MinimumCompressionLength = settings.MinimumCompressionLength;
            BriskoServicesEnvironment = settings.BriskoServicesEnvironment;
        }

        public string? BriskoAppId { get; set; }

        public string? BriskoNetworkAppId { get; set; }

        /// <summary>Empty for that of the environment.</summary>
        public string? BriskoServiceUrl { get; set; }

        public TimeSpan ServiceTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(10);

        public ThreadDispatcherBase? ThreadDispatcher { get; set; }

        public uint? MinimumCompressionLength { get; set; } = 512;

        public BriskoServicesEnvironment BriskoServicesEnvironment { get; set; }

        /// <summary>Whether a URL other than the environment's is meant, and so no reason to warn.</summary>
        public bool AllowCustomServiceUrl { get; set; }

        public ServicesSettings Build()
        {
            Preconditions.NotNull(BriskoAppId, "ServicesSettings.BriskoAppId");
            Preconditions.True(ServiceTimeoutTimeSpan >= TimeSpan.Zero, "ServiceTimeoutTimeSpan is negative.");
            if (string.IsNullOrEmpty(BriskoServiceUrl))
                BriskoServiceUrl = BriskoServicesUrls[BriskoServicesEnvironment];
            else if (!AllowCustomServiceUrl && BriskoServiceUrl != BriskoServicesUrls[BriskoServicesEnvironment])
                Log<ServicesSettings>.Warn(
                    "ServiceSettings.Build(): BriskoServiceUrl={0} does not match {1}.",
                    BriskoServiceUrl,
                    BriskoServicesEnvironment
                );

            return new ServicesSettings
            {
                BriskoAppId = BriskoAppId ?? "",
                BriskoNetworkAppId = BriskoNetworkAppId ?? "",
                BriskoServiceUrl = BriskoServiceUrl,
                ServiceTimeoutTimeSpan = ServiceTimeoutTimeSpan,
                ThreadDispatcher = ThreadDispatcher,
                MinimumCompressionLength = MinimumCompressionLength,
                BriskoServicesEnvironment = BriskoServicesEnvironment,
            };
        }
    }
}
