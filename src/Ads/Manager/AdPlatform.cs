using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Ads.Engine;

/// <summary>What the ads stand on: the device, the line to the ad server, and who draws.</summary>
/// <param name="Address">That of the ad server; ends with a slash.</param>
public sealed record AdPlatform(
    WebClientBase Web,
    string Address,
    DeviceInfoBase Device,
    PreferencesBase Preferences,
    IHeartBeat HeartBeat,
    IAdLayer Layer,
    Random Random
)
{
    /// <summary>In which ads speak.</summary>
    public Func<string> FindLanguage { get; init; } = static () => "en";

    /// <summary>Whether there are a connection and a player.</summary>
    public Func<bool> CanReport { get; init; } = static () => true;

    /// <summary>Without it, reports don't outlive the app.</summary>
    public Func<BatcherSettings, FileJobStorage<ReportEvent>>? OpenReports { get; init; }

    public IMediator Mediator { get; init; } = new HouseMediator();

    /// <summary>None where nobody else learns of players.</summary>
    public IConsentPlatform? ConsentPlatform { get; init; }

    /// <summary>None on a device without ads of its own.</summary>
    public INativeAdLayer? NativeLayer { get; init; }
}
