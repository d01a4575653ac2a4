using Brisko.Core.Util;

namespace Brisko.Core.Platform;

/// <summary>
/// What the kit tells of the device to requests, reports and tracking. A text that is not known reads
/// <see cref="DeviceInfoConstants.UnknownValue"/>.
/// </summary>
public abstract class DeviceInfoBase
{
    /// <summary>The directory for files that outlive the process.</summary>
    public abstract string PersistentDataPath { get; }

    /// <summary>Whether the player allows push notifications.</summary>
    public abstract TriState AreRemoteNotificationsEnabled { get; }

    public abstract TriState AreNotificationsDisplayed { get; }

    public abstract string CarrierName { get; }

    public abstract string ConnectionType { get; }

    public abstract TriState IsAdTrackingEnabled { get; }

    public abstract string LocaleCode { get; }

    public abstract string PreferredLanguage { get; }

    public abstract string TimeZone { get; }

    public abstract FormFactor FormFactor { get; }

    public abstract ClientId ClientId { get; }

    public abstract string OperatingSystem { get; }

    public abstract Platform Platform { get; }

    public abstract string Manufacturer { get; }

    public abstract string DeviceModel { get; }

    /// <summary>Stays the same for this installation.</summary>
    public abstract string DeviceUniqueIdentifier { get; }

    public abstract double DeviceMemoryMB { get; }

    /// <summary>What is in use.</summary>
    public abstract double CurrentMemoryMB { get; }

    /// <summary>-1 when unknown.</summary>
    public abstract double RemainingMemoryMB { get; }

    public abstract Version? OperatingSystemVersion { get; }

    public abstract string GPUManufacturer { get; }

    public abstract GPUArchitecture GPUArchitecture { get; }

    public abstract string GPUName { get; }

    /// <summary>In megabytes.</summary>
    public abstract int GPUMemorySize { get; }

    public abstract GPUMemoryType GPUMemoryType { get; }

    public abstract string GPUDriverVersion { get; }

    public abstract string GPUDriverList { get; }

    public abstract string GraphicsApiName { get; }

    public abstract string GraphicsApiVersion { get; }

    public abstract string GraphicsApiFeatureLevel { get; }

    public abstract IReadOnlyList<string> AudioDevices { get; }

    public abstract string AudioPrimaryInputDevice { get; }

    public abstract string AudioPrimaryOutputDevice { get; }

    public abstract string AudioPrimaryOutputChannels { get; }

    public abstract string CPUManufacturerName { get; }

    public abstract string CPUArchitectureName { get; }

    public abstract string CPUProcessorName { get; }

    public abstract int CPUMaxClockSpeedInMhz { get; }

    public abstract int CPUNumberOfLogicalCores { get; }

    public abstract int DeviceBatteryLevelPercentage { get; }

    public abstract BatteryChargingStatus DeviceBatteryChargingStatus { get; }

    public abstract int DisplayCount { get; }

    /// <summary>All displays together, in pixels.</summary>
    public abstract Size VirtualScreenSize { get; }

    /// <summary>In pixels.</summary>
    public abstract Size MainDisplaySize { get; }

    /// <summary>In inches.</summary>
    public abstract Size MainDisplayPhysicalSize { get; }

    /// <summary>In pixels; empty when there is none.</summary>
    public abstract Rect MainDisplayNotchFrame { get; }

    public abstract float MainDisplayDpi { get; }

    public abstract int MainDisplayRefreshRate { get; }

    public abstract int ScreenHeight { get; }

    public abstract int ScreenWidth { get; }

    public abstract double ScreenDpi { get; }

    public abstract IReadOnlyList<PhysicalMemoryInfo> PhysicalMemoryInfos { get; }

    public abstract IReadOnlyList<DeviceStorageInfo> DeviceStorageInfos { get; }

    public abstract IReadOnlyList<DeviceControllerInfo> DeviceControllerInfos { get; }

    public abstract string AndroidId { get; }

    public abstract string GoogleAdvertisingId { get; }

    public virtual MemoryUtilizationInfo MemoryUtilizationInfo => GetMemoryUtilizationInfo();

    public abstract MemoryUtilizationInfo GetMemoryUtilizationInfo(
        MemoryUtilizationCounters counters = MemoryUtilizationCounters.All
    );
}
