using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lightbox;

namespace Brisko.Core.Platform;

/// <summary>
/// The Android device that the engine's host plays: its screen, maker, system and battery are the host's to choose;
/// processor, memory and storage are this machine's. It has no advertising id, so nobody is tracked by one.
/// </summary>
public sealed partial class DeviceInfoEngineAndroid(Host host) : DeviceInfoDefault
{
    private const string IdentifierKey = "Brisko_Core_EngineUtil_DeviceInfo_DeviceUniqueIdentifierKey";
    private const string OperatingSystemPrefix = "Android OS ";
    private const string ControllerInterface = "engine-legacy";
    private const double BytesInMegabyte = 1 << 20;

    private readonly Device _device = host.Device;

    public DeviceInfoEngineAndroid()
        : this(Host.Current) { }

    public override string PersistentDataPath => Directory.CreateDirectory(host.DataFolder).FullName;

    public override TriState IsAdTrackingEnabled => TriState.False;

    public override string LocaleCode => _device.Locale;

    public override FormFactor FormFactor => _device.IsTablet ? FormFactor.Tablet : FormFactor.Phone;

    public override ClientId ClientId =>
        IsAmazon ? ClientId.Kindle
        : _device.IsTablet ? ClientId.AndroidTablet
        : ClientId.AndroidPhone;

    public override Platform Platform => IsAmazon ? Platform.Amazon : Platform.Android;

    public override string Manufacturer => _device.Maker;

    public override string DeviceModel => _device.Model;

    public override string OperatingSystem => _device.OperatingSystem;

    public override Version? OperatingSystemVersion
    {
        get
        {
            var text = OperatingSystem;
            // A window's system is this machine's, which names itself in its own way.
            var number = text.StartsWith(OperatingSystemPrefix, StringComparison.Ordinal)
                ? text[OperatingSystemPrefix.Length..].Replace(',', '.')
                : NumberInName().Match(text).Value;
            if (Version.TryParse(number.Contains('.') ? number : $"{number}.0", out var version))
                return version;
            Log<DeviceInfoEngineAndroid>.Error($"Failed to parse the version of the system: {text}");
            return null;
        }
    }

    /// <summary>Made at the first question and kept with the preferences.</summary>
    public override string DeviceUniqueIdentifier
    {
        get
        {
            var preferences = host.Preferences;
            if (!preferences.Has(IdentifierKey))
            {
                preferences.SetText(IdentifierKey, Guid.NewGuid().ToString());
                preferences.Save();
            }
            return preferences.GetText(IdentifierKey);
        }
    }

    public override string AndroidId => DeviceUniqueIdentifier;

    public override double DeviceMemoryMB => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BytesInMegabyte;

    public override double CurrentMemoryMB => Environment.WorkingSet / BytesInMegabyte;

    public override double RemainingMemoryMB => DeviceMemoryMB - GC.GetGCMemoryInfo().MemoryLoadBytes / BytesInMegabyte;

    public override IReadOnlyList<DeviceStorageInfo> DeviceStorageInfos
    {
        get
        {
            var drive = new DriveInfo(PersistentDataPath);
            return
            [
                new DeviceStorageInfo(
                    StringUtil.ToStringInvariant(drive.AvailableFreeSpace),
                    StringUtil.ToStringInvariant(drive.TotalSize),
                    IsExternalStorage: false
                ),
            ];
        }
    }

    public override string CPUArchitectureName => RuntimeInformation.ProcessArchitecture.ToString();

    public override int CPUNumberOfLogicalCores => Environment.ProcessorCount;

    public override int DeviceBatteryLevelPercentage => (int)(_device.BatteryLevel * 100);

    public override BatteryChargingStatus DeviceBatteryChargingStatus =>
        _device.IsCharging ? BatteryChargingStatus.Charging : BatteryChargingStatus.Discharging;

    public override int DisplayCount => 1;

    public override int ScreenWidth => _device.Width;

    public override int ScreenHeight => _device.Height;

    public override double ScreenDpi => _device.Dpi;

    public override float MainDisplayDpi => _device.Dpi;

    public override int MainDisplayRefreshRate => _device.RefreshRate;

    public override Size MainDisplaySize => new(_device.Width, _device.Height);

    public override Size VirtualScreenSize => MainDisplaySize;

    public override Size MainDisplayPhysicalSize => new(_device.Width / _device.Dpi, _device.Height / _device.Dpi);

    public override Rect MainDisplayNotchFrame =>
        _device.Cutouts is [var notch, ..] ? new Rect(notch.X, notch.Y, notch.Width, notch.Height) : default;

    public override string GPUManufacturer => _device.GraphicsMaker;

    public override string GPUName => _device.GraphicsName;

    public override int GPUMemorySize => _device.GraphicsMemoryMegabytes;

    /// <summary>The first number in the engine's text.</summary>
    public override string GraphicsApiVersion =>
        _device.GraphicsVersion.Split(' ').FirstOrDefault(word => StringUtil.TryParseInvariant(word, out double _))
        ?? DeviceInfoConstants.UnknownValue;

    public override IReadOnlyList<DeviceControllerInfo> DeviceControllerInfos
    {
        get
        {
            var controllers = new List<DeviceControllerInfo>();
            if (_device.HasMouse)
                Add(DeviceControllerType.Mouse, DeviceInfoConstants.UnknownValue);
            if (_device.HasTouch)
                Add(DeviceControllerType.Touch, DeviceInfoConstants.UnknownValue);
            foreach (var joystick in _device.Joysticks)
                Add(DeviceControllerType.GameController, joystick);
            return controllers;

            void Add(DeviceControllerType type, string name) =>
                controllers.Add(new DeviceControllerInfo(type, name, ControllerInterface));
        }
    }

    private bool IsAmazon => Manufacturer.Contains("amazon", StringComparison.OrdinalIgnoreCase);

    [GeneratedRegex(@"\d+(\.\d+){0,3}")]
    private static partial Regex NumberInName();

    public override MemoryUtilizationInfo GetMemoryUtilizationInfo(
        MemoryUtilizationCounters counters = MemoryUtilizationCounters.All
    )
    {
        var recorder = new MemoryUtilizationRecorder();
        recorder.PerformanceMemoryUtilizationInit(counters);
        return recorder.GetPerformanceMemoryUtilization();
    }
}
