/*
 * Gives out one client for each type and keeps the channels until Dispose. The constructor files
 * each usable configuration under its name, its client types or the default key, and the
 * dictionary is only read after that. The first GetClient for a type finds the configuration,
 * opens a channel with handlers and credentials to match, puts the interceptors before it and
 * creates the client. Later calls get the same client.
 */
using System.Collections.Concurrent;
using Grpc.Core;
using Grpc.Core.Interceptors;
using Grpc.Net.Client;
using Grpc.Net.Client.Configuration;
using Grpc.Net.Client.Web;
using Microsoft.Extensions.Logging;

namespace Brisko.Plenk.Grpc;

/// <summary>Makes the clients of remote procedures, each with a channel of its own.</summary>
public sealed class GrpcClientFactory : IGrpcClientFactory, IDisposable
{
    /// <summary>
    /// The key of configurations that name no clients. CreateClient falls back on it.
    /// </summary>
    private const string DefaultChannel = "";

    /// <summary>
    /// One configuration may stand under several keys.
    /// </summary>
    private readonly Dictionary<string, GrpcChannelConfiguration> _configurations = [];
    private readonly ServiceConfig? _serviceConfig;
    private readonly CallCredentials? _callCredentials;
    private readonly ILoggerFactory? _loggerFactory;
    private readonly Func<string, GrpcClientFactory, HttpMessageHandler?>? _httpHandlerFactory;
    private readonly ConcurrentBag<GrpcChannel> _channels = [];
    /// <summary>
    /// Threads that race for a type may each make a Lazy, but only the stored one is asked for its
    /// value, so only one channel is opened. A Lazy also keeps an exception: a type whose creation
    /// failed fails again the same way.
    /// </summary>
    private readonly ConcurrentDictionary<Type, Lazy<ClientBase>> _clients = [];

    /// <param name="httpHandlerFactory">Gets the name that the configuration gives to its handler.</param>
    public GrpcClientFactory(
        IEnumerable<GrpcChannelConfiguration> configurations,
        ServiceConfig? serviceConfig = null,
        CallCredentials? callCredentials = null,
        ILoggerFactory? loggerFactory = null,
        Func<string, GrpcClientFactory, HttpMessageHandler?>? httpHandlerFactory = null
    )
    {
        _serviceConfig = serviceConfig;
        _callCredentials = callCredentials;
        _loggerFactory = loggerFactory;
        _httpHandlerFactory = httpHandlerFactory;

        foreach (var (index, configuration) in configurations.Index())
            Add(index, configuration);
        // Unusable configurations are only warned about, but a factory left with none could make
        // no client.
        if (_configurations.Count == 0)
            throw new ArgumentException("No valid configurations were found.", nameof(configurations));
    }

    public T GetClient<T>()
        where T : ClientBase => (T)_clients.GetOrAdd(typeof(T), type => new(() => CreateClient(type))).Value;

    public void Dispose()
    {
        // The clients hold nothing else to dispose of. The HTTP handlers go with their channels
        // because of DisposeHttpClient.
        foreach (var channel in _channels)
            channel.Dispose();
    }

    private void Add(int index, GrpcChannelConfiguration configuration)
    {
        var log = _loggerFactory?.CreateLogger<GrpcClientFactory>();
        if (!Uri.TryCreate(configuration.Address, UriKind.Absolute, out var address))
        {
            log?.LogWarning(
                "Ignoring GrpcChannelConfiguration at index={Index}: Uri '{Address}' is not a valid Uri.",
                index,
                configuration.Address
            );
            return;
        }
        // Plain HTTP is accepted only for an address on this machine, such as localhost.
        if (!configuration.IsSecure && !address.IsLoopback)
        {
            log?.LogWarning(
                "Ignoring GrpcChannelConfiguration at index={Index}: Uri '{Address}' is not secure.",
                index,
                configuration.Address
            );
            return;
        }

        // A copy, since the keys added below mustn't end up in the configuration's own list. The
        // name "main" with clients A and B gives the keys main, A and B; without clients it gives
        // main and the default key.
        var keys = new List<string>(configuration.Clients);
        if (keys.Count == 0)
            keys.Add(DefaultChannel);
        if (configuration.Name.Length > 0)
            keys.Insert(0, configuration.Name);
        // The first configuration keeps a key. A later one loses only the key that is taken and is
        // still found under its others.
        foreach (var key in keys)
            if (!_configurations.TryAdd(key, configuration))
                log?.LogWarning(
                    "Ignoring GrpcChannelConfiguration at index={Index} for key='{Key}': "
                        + "A configuration with the same key has already been added.",
                    index,
                    key == DefaultChannel ? "DefaultChannelName" : key
                );
    }

    private ClientBase CreateClient(Type type)
    {
        // The name has no namespace or outer class, so that is how Clients must spell it. The
        // type's own key goes before the default.
        if (
            !_configurations.TryGetValue(type.Name, out var configuration)
            && !_configurations.TryGetValue(DefaultChannel, out configuration)
        )
            throw new ArgumentException($"No channel is configured for {type.Name}.");

        var channel = CreateChannel(configuration);
        // Noted before the client is created, so that Dispose reaches the channel even if that
        // fails.
        _channels.Add(channel);
        var invoker = channel.CreateCallInvoker().Intercept([.. configuration.Interceptors]);
        // The type needs a public constructor that takes a CallInvoker, as generated clients have.
        // Otherwise this throws.
        return (ClientBase)Activator.CreateInstance(type, invoker)!;
    }

    private GrpcChannel CreateChannel(GrpcChannelConfiguration configuration)
    {
        var options = new GrpcChannelOptions
        {
            HttpHandler = CreateHandler(configuration),
            DisposeHttpClient = true,
            Credentials = CreateCredentials(configuration),
            LoggerFactory = _loggerFactory,
            ServiceConfig = _serviceConfig,
        };
        // gRPC-Web also works over HTTP/1.1, which is used when the configured version can't be
        // parsed. Without a web mode the library's default stays.
        if (GetWebMode(configuration) != null)
            options.HttpVersion = Version.TryParse(configuration.HttpVersion, out var version)
                ? version
                : new Version(1, 1);
        // Anything below 2 leaves the library's own limit in place, as the first call counts as an
        // attempt.
        if (configuration.MaxRetryAttempts >= 2)
            options.MaxRetryAttempts = configuration.MaxRetryAttempts;
        return GrpcChannel.ForAddress(configuration.Address, options);
    }

    private HttpMessageHandler CreateHandler(GrpcChannelConfiguration configuration)
    {
        // Without a factory each channel gets a plain handler. A factory that returns null is an
        // error, not a wish for the default.
        var handler =
            _httpHandlerFactory == null
                ? new HttpClientHandler()
                : _httpHandlerFactory(configuration.HttpHandler, this)
                    ?? throw new ArgumentException(
                        $"Given HttpMessageHandlerFactory returned null for {configuration.HttpHandler}.",
                        nameof(configuration.HttpHandler)
                    );
        // The handlers are wrapped from the inside out: a request passes the gRPC-Web handler
        // first, then the one that adds the path, then the one that sends it.
        if (configuration.Path.Length > 0)
            handler = new GrpcWebPreprocessingHandler(configuration.Path, handler);
        return GetWebMode(configuration) is { } mode ? new GrpcWebHandler(mode, handler) : handler;
    }

    /// <summary>Nobody says who he is over a connection that others can read.</summary>
    private ChannelCredentials CreateCredentials(GrpcChannelConfiguration configuration)
    {
        // Call credentials are left out here even if the factory was given some.
        if (!configuration.IsSecure)
            return ChannelCredentials.Insecure;
        return _callCredentials == null
            ? ChannelCredentials.SecureSsl
            : ChannelCredentials.Create(ChannelCredentials.SecureSsl, _callCredentials);
    }

    /// <summary>
    /// Null means plain gRPC. Case matters: "GrpcWeb" is a mode, "grpcweb" gives null.
    /// </summary>
    private static GrpcWebMode? GetWebMode(GrpcChannelConfiguration configuration) =>
        Enum.TryParse<GrpcWebMode>(configuration.GrpcWebMode, out var mode) ? mode : null;
}
