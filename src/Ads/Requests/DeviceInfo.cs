/*
 * Describes the device, the app version and the remembered items as a dictionary for the context
 * of a request. ToDictionary builds a new one on each call, so AdServer can add its own entries
 * without changing anything shared. The UTC offset is in minutes, so five and a half hours ahead
 * gives 330. Language is asked through a delegate each time, so a change shows in the next
 * request.
 */
using Brisko.Core.Platform;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>The device as the ad server may know it: nothing by which it could be found again.</summary>
public sealed class DeviceInfo(
    DeviceInfoBase device,
    string clientVersion,
    ClientStorage storage,
    Func<string> language
)
{
    /// <summary>
    /// Not part of ToDictionary: AdServer sends it in the body's "misc" and again in the Client-Id
    /// header.
    /// </summary>
    public int ClientId => (int)device.ClientId;

    /// <summary>In which ads speak.</summary>
    public string Language => language();

    /// <summary>As it is now.</summary>
    public Dictionary<string, object?> ToDictionary() =>
        new()
        {
            ["client.type"] = "MobileNative",
            ["client.version"] = clientVersion,
            ["client.utcOffset"] = TimeUtil.Clock.LocalTimeZone.GetUtcOffset(TimeUtil.Clock.GetUtcNow()).TotalMinutes,
            ["clientStorage"] = storage.GetItems(includeExpiryDate: false),
            ["device.connection"] = device.ConnectionType,
            ["device.locale"] = device.LocaleCode,
            ["device.manufacturer"] = device.Manufacturer,
            ["device.model"] = device.DeviceModel,
            ["device.os"] = device.OperatingSystem,
            ["device.osVersion"] = device.OperatingSystemVersion?.ToString(),
            ["device.screenDensity"] = device.ScreenDpi,
            ["device.screenResolution"] = $"{device.ScreenWidth}x{device.ScreenHeight}",
            ["device.limitedAdTracking"] = 1,
        };
}
