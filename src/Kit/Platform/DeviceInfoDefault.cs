using System.Globalization;
using Brisko.Core.Util;

namespace Brisko.Core.Platform;

/// <summary>Stands in where the build has no device information of its own: it knows the locale and little else.</summary>
public class DeviceInfoDefault : DeviceInfoBase
{
    private const string Unknown = DeviceInfoConstants.UnknownValue;

    public override string PersistentDataPath => string.Empty;

    public override TriState AreRemoteNotificationsEnabled => TriState.Unknown;

    public override TriState AreNotificationsDisplayed => TriState.Unknown;

    public override string CarrierName => Unknown;

    public override string ConnectionType => Unknown;

    public override TriState IsAdTrackingEnabled => TriState.Unknown;

    public override string LocaleCode => CultureInfo.CurrentCulture.Name is { Length: > 0 } name ? name : "en-US";

    public override string PreferredLanguage => LocaleCode;

    public override string TimeZone => TimeZoneInfo.Local.Id is { Length: > 0 } id and not "Local" ? id : Unknown;

    public override FormFactor FormFactor => FormFactor.Unknown;

    public override ClientId ClientId => ClientId.AndroidPhone;

    public override string OperatingSystem => Unknown;

    public override Platform Platform => Platform.Unknown;

    public override string Manufacturer => Unknown;

    public override string DeviceModel => Unknown;

    /// <summary>New in every run.</summary>
    public override string DeviceUniqueIdentifier { get; } = Guid.NewGuid().ToString();

    public override double DeviceMemoryMB => 0;

    public override double CurrentMemoryMB => 0;

    public override double RemainingMemoryMB => -1;

    public override Version? OperatingSystemVersion => null;

    public override string GPUManufacturer => Unknown;

    public override GPUArchitecture GPUArchitecture => GPUArchitecture.Unknown;

    public override string GPUName => Unknown;

    public override int GPUMemorySize => 0;

    public override GPUMemoryType GPUMemoryType => GPUMemoryType.Unknown;

    public override string GPUDriverVersion => Unknown;

    public override string GPUDriverList => Unknown;

    public override string GraphicsApiName => Unknown;

    public override string GraphicsApiVersion => Unknown;

    public override string GraphicsApiFeatureLevel => Unknown;

    public override IReadOnlyList<string> AudioDevices => [];

    public override string AudioPrimaryInputDevice => Unknown;

    public override string AudioPrimaryOutputDevice => Unknown;

    public override string AudioPrimaryOutputChannels => Unknown;

    public override string CPUManufacturerName => Unknown;

    public override string CPUArchitectureName => Unknown;

    public override string CPUProcessorName => Unknown;

    public override int CPUMaxClockSpeedInMhz => 0;

    public override int CPUNumberOfLogicalCores => 0;

    public override int DeviceBatteryLevelPercentage => 0;

    public override BatteryChargingStatus DeviceBatteryChargingStatus => BatteryChargingStatus.Unknown;

    public override int DisplayCount => 0;

    public override Size VirtualScreenSize => default;

    public override Size MainDisplaySize => default;

    public override Size MainDisplayPhysicalSize => default;

    public override Rect MainDisplayNotchFrame => default;

    public override float MainDisplayDpi => 0;

    public override int MainDisplayRefreshRate => 0;

    public override int ScreenHeight => 0;

    public override int ScreenWidth => 0;

    public override double ScreenDpi => 0;

    public override IReadOnlyList<PhysicalMemoryInfo> PhysicalMemoryInfos => [];

    public override IReadOnlyList<DeviceStorageInfo> DeviceStorageInfos => [];

    public override IReadOnlyList<DeviceControllerInfo> DeviceControllerInfos => [];

    public override string AndroidId => Unknown;

    public override string GoogleAdvertisingId => Unknown;

    public override MemoryUtilizationInfo GetMemoryUtilizationInfo(
        MemoryUtilizationCounters counters = MemoryUtilizationCounters.All
    ) => new();
}
