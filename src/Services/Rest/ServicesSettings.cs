using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>For whom and to where a client makes its requests. One request may have settings of its own.</summary>
public sealed partial record ServicesSettings
{
    private ServicesSettings() { }

    public string BriskoAppId { get; private init; } = "";

    public string BriskoNetworkAppId { get; private init; } = "";

    /// <summary>What the path of each request is appended to; ends with a slash.</summary>
    public string BriskoServiceUrl { get; private init; } = "";

    /// <summary>Zero or less for none.</summary>
    public TimeSpan ServiceTimeoutTimeSpan { get; private init; }

    /// <summary>Where answers are delivered.</summary>
    public ThreadDispatcherBase? ThreadDispatcher { get; private init; }

    /// <summary>A shorter body is never compressed; null for not compressing at all.</summary>
    public uint? MinimumCompressionLength { get; private init; }

    public BriskoServicesEnvironment BriskoServicesEnvironment { get; private init; }

    /// <summary>Whether a success may come without a text.</summary>
    public bool AllowNullHttpResponses { get; init; }
}
