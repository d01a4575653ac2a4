using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using static Brisko.Core.Platform.AnswerRules;

namespace Brisko.Core.Platform;

/// <summary>
/// Stands before a device information that may be slow or fail: keeps what doesn't change, and answers something usable
/// whatever happens.
/// </summary>
public sealed class DeviceInfoCacheDecorator : DeviceInfoBase
{
    private readonly ConcurrentDictionary<string, object?> _kept = [];
    private readonly DeviceInfoBase _baseInstance;

    public DeviceInfoCacheDecorator(DeviceInfoBase wrappedInstance, bool prePopulateCache = true)
    {
        _baseInstance = wrappedInstance;
        if (prePopulateCache)
            _ = (PersistentDataPath, DeviceUniqueIdentifier, ScreenWidth, ScreenHeight, ScreenDpi);
    }

    public override string PersistentDataPath => Ask(device => device.PersistentDataPath, SettledPath);

    public override TriState AreRemoteNotificationsEnabled =>
        Ask(device => device.AreRemoteNotificationsEnabled, FreshTriState);

    public override TriState AreNotificationsDisplayed =>
        Ask(device => device.AreNotificationsDisplayed, FreshTriState);

    public override string CarrierName => Ask(device => device.CarrierName, KnownText);

    public override string ConnectionType => Ask(device => device.ConnectionType, FreshText);

    public override TriState IsAdTrackingEnabled => Ask(device => device.IsAdTrackingEnabled, FreshTriState);

    public override string LocaleCode => Ask(device => device.LocaleCode, FreshText);

    public override string PreferredLanguage => Ask(device => device.PreferredLanguage, FreshText);

    public override string TimeZone => Ask(device => device.TimeZone, FreshText);

    public override FormFactor FormFactor => Ask(device => device.FormFactor, KnownFormFactor);

    public override ClientId ClientId => Ask(device => device.ClientId, KnownClientId);

    public override string OperatingSystem => Ask(device => device.OperatingSystem, KnownText);

    public override Platform Platform => Ask(device => device.Platform, KnownPlatform);

    public override string Manufacturer => Ask(device => device.Manufacturer, KnownText);

    public override string DeviceModel => Ask(device => device.DeviceModel, KnownText);

    public override string DeviceUniqueIdentifier => Ask(device => device.DeviceUniqueIdentifier, SettledText);

    public override double DeviceMemoryMB => Ask(device => (float)device.DeviceMemoryMB, KnownMeasure);

    public override double CurrentMemoryMB => Ask(device => device.CurrentMemoryMB, FreshMeasure);

    public override double RemainingMemoryMB => Ask(device => device.RemainingMemoryMB, FreshDifference);

    public override Version? OperatingSystemVersion => Ask(device => device.OperatingSystemVersion, SettledVersion);

    public override string GPUManufacturer => Ask(device => device.GPUManufacturer, SettledText);

    public override GPUArchitecture GPUArchitecture => Ask(device => device.GPUArchitecture, KnownGPUArchitecture);

    public override string GPUName => Ask(device => device.GPUName, SettledText);

    public override int GPUMemorySize => Ask(device => device.GPUMemorySize, KnownCount);

    public override GPUMemoryType GPUMemoryType => Ask(device => device.GPUMemoryType, KnownGPUMemoryType);

    public override string GPUDriverVersion => Ask(device => device.GPUDriverVersion, SettledText);

    public override string GPUDriverList => Ask(device => device.GPUDriverList, SettledText);

    public override string GraphicsApiName => Ask(device => device.GraphicsApiName, SettledText);

    public override string GraphicsApiVersion => Ask(device => device.GraphicsApiVersion, SettledText);

    public override string GraphicsApiFeatureLevel => Ask(device => device.GraphicsApiFeatureLevel, SettledText);

    public override IReadOnlyList<string> AudioDevices => Ask(device => device.AudioDevices, FreshAudioDevices);

    public override string AudioPrimaryInputDevice => Ask(device => device.AudioPrimaryInputDevice, FreshAudioDevice);

    public override string AudioPrimaryOutputDevice => Ask(device => device.AudioPrimaryOutputDevice, FreshAudioDevice);

    public override string AudioPrimaryOutputChannels =>
        Ask(device => device.AudioPrimaryOutputChannels, FreshAudioDevice);

    public override string CPUManufacturerName => Ask(device => device.CPUManufacturerName, SettledTextIfAny);

    public override string CPUArchitectureName => Ask(device => device.CPUArchitectureName, SettledText);

    public override string CPUProcessorName => Ask(device => device.CPUProcessorName, SettledText);

    public override int CPUMaxClockSpeedInMhz => Ask(device => device.CPUMaxClockSpeedInMhz, KnownCountAboveZero);

    public override int CPUNumberOfLogicalCores => Ask(device => device.CPUNumberOfLogicalCores, KnownCountAboveZero);

    public override int DeviceBatteryLevelPercentage =>
        Ask(device => device.DeviceBatteryLevelPercentage, FreshBatteryLevel);

    public override BatteryChargingStatus DeviceBatteryChargingStatus =>
        Ask(device => device.DeviceBatteryChargingStatus, FreshChargingStatus);

    public override int DisplayCount => Ask(device => device.DisplayCount, FreshCount);

    public override Size VirtualScreenSize => Ask(device => device.VirtualScreenSize, FreshSize);

    public override Size MainDisplaySize => Ask(device => device.MainDisplaySize, FreshSize);

    public override Size MainDisplayPhysicalSize => Ask(device => device.MainDisplayPhysicalSize, FreshSize);

    public override Rect MainDisplayNotchFrame => Ask(device => device.MainDisplayNotchFrame, FreshRect);

    public override float MainDisplayDpi => Ask(device => device.MainDisplayDpi, FreshDensity);

    public override int MainDisplayRefreshRate => Ask(device => device.MainDisplayRefreshRate, FreshCount);

    public override int ScreenHeight => Ask(device => device.ScreenHeight, KnownCountAboveZero);

    public override int ScreenWidth => Ask(device => device.ScreenWidth, KnownCountAboveZero);

    public override double ScreenDpi => Ask(device => device.ScreenDpi, KnownMeasureAboveZero);

    public override IReadOnlyList<PhysicalMemoryInfo> PhysicalMemoryInfos =>
        Ask(device => device.PhysicalMemoryInfos, KnownMemoryModules);

    public override IReadOnlyList<DeviceStorageInfo> DeviceStorageInfos =>
        Ask(device => device.DeviceStorageInfos, FreshVolumes);

    public override IReadOnlyList<DeviceControllerInfo> DeviceControllerInfos =>
        Ask(device => device.DeviceControllerInfos, FreshControllers);

    public override string AndroidId => Ask(device => device.AndroidId, KnownText);

    public override string GoogleAdvertisingId => Ask(device => device.GoogleAdvertisingId, FreshTextOrEmpty);

    public override MemoryUtilizationInfo GetMemoryUtilizationInfo(
        MemoryUtilizationCounters counters = MemoryUtilizationCounters.All
    ) => Ask(device => device.GetMemoryUtilizationInfo(counters), FreshMemoryUtilization);

    private T Ask<T>(Func<DeviceInfoBase, T> read, AnswerRule<T> rule, [CallerMemberName] string member = "")
    {
        if (_kept.TryGetValue(member, out var known))
            return (T)known!;

        var answer = rule.Fallback;
        var keep = rule.KeepsFallback;
        try
        {
            var given = read(_baseInstance);
            if (rule.IsValid(given))
            {
                answer = given;
                keep = rule.Keeps(given);
            }
            else
            {
                Log<DeviceInfoCacheDecorator>.LogLevel(
                    rule.Level,
                    null,
                    $"{{0}}.{member} {rule.Complaint}",
                    _baseInstance.GetType().FullName
                );
            }
        }
        catch (Exception e)
        {
            Log<DeviceInfoCacheDecorator>.Error(e, $"{{0}}.{member} failed.", _baseInstance.GetType().FullName);
        }
        if (keep)
            _kept[member] = answer;
        return answer;
    }
}
