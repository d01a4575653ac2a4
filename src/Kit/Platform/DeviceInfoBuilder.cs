using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Platform;

/// <summary>Finds the device information that this build has.</summary>
public sealed class DeviceInfoBuilder
{
    private const string PlatformTypeName = "Brisko.Core.Platform.DeviceInfoEngineAndroid";

    public DeviceInfoBase Build()
    {
        if (ReflectionHelper.TryResolve<DeviceInfoBase>(PlatformTypeName, out var deviceInfo))
            return deviceInfo;
        Log<DeviceInfoBuilder>.Warn($"Attempt to reflect {PlatformTypeName} failed.  Returning DeviceInfoDefault.");
        return new DeviceInfoDefault();
    }

    public DeviceInfoBase BuildCaching(DeviceInfoBase? baseInstance = null) =>
        new DeviceInfoCacheDecorator(baseInstance ?? Build());
}
