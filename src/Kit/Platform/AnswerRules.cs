using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.Platform;

/// <summary>
/// The rules for the answers about a device: "fresh" is asked anew each time, "known" until there is a good answer,
/// "settled" once.
/// </summary>
internal static class AnswerRules
{
    private const string Unknown = DeviceInfoConstants.UnknownValue;
    private const string Null = "returned null.";
    private const string Negative = "returned negative value.";

    public static readonly AnswerRule<string> FreshText = new(Unknown)
    {
        IsValid = text => !string.IsNullOrEmpty(text),
        Complaint = "returned null or empty value.",
    };

    public static readonly AnswerRule<string> FreshTextOrEmpty = new(Unknown)
    {
        IsValid = text => text != null,
        Complaint = Null,
    };

    public static readonly AnswerRule<string> FreshAudioDevice = new(Unknown)
    {
        IsValid = text => !string.IsNullOrWhiteSpace(text),
        Complaint = Null,
        Level = LogLevel.Info,
    };

    public static readonly AnswerRule<string> KnownText = FreshTextOrEmpty with { Keeps = _ => true };

    public static readonly AnswerRule<string> SettledText = FreshText with { Keeps = _ => true, KeepsFallback = true };

    public static readonly AnswerRule<string> SettledTextIfAny = SettledText with { Level = LogLevel.Info };

    public static readonly AnswerRule<string> SettledPath = KnownText with { Fallback = "", KeepsFallback = true };

    public static readonly AnswerRule<int> FreshCount = new(0) { IsValid = count => count >= 0, Complaint = Negative };

    public static readonly AnswerRule<int> FreshBatteryLevel = FreshCount with { Level = LogLevel.Warn };

    public static readonly AnswerRule<int> KnownCount = FreshCount with { Keeps = _ => true };

    public static readonly AnswerRule<int> KnownCountAboveZero = FreshCount with { Keeps = count => count > 0 };

    public static readonly AnswerRule<double> FreshMeasure = new(0)
    {
        IsValid = measure => measure >= 0,
        Complaint = Negative,
    };

    public static readonly AnswerRule<double> KnownMeasure = FreshMeasure with { Keeps = _ => true };

    public static readonly AnswerRule<double> KnownMeasureAboveZero = FreshMeasure with
    {
        Keeps = measure => measure > 0,
    };

    public static readonly AnswerRule<float> FreshDensity = new(0)
    {
        IsValid = density => density >= 0,
        Complaint = Negative,
    };

    public static readonly AnswerRule<ClientId> KnownClientId = new(ClientId.Unknown) { Keeps = _ => true };

    /// <summary>Some systems have none.</summary>
    public static readonly AnswerRule<Version?> SettledVersion = new(Fallback: null)
    {
        Keeps = _ => true,
        KeepsFallback = true,
    };

    public static readonly AnswerRule<FormFactor> KnownFormFactor = Known(FormFactor.Unknown, FormFactor.NoValue);

    public static readonly AnswerRule<Platform> KnownPlatform = Known(Platform.Unknown, Platform.NoValue);

    public static readonly AnswerRule<GPUArchitecture> KnownGPUArchitecture = Known(
        GPUArchitecture.Unknown,
        GPUArchitecture.NoValue
    );

    public static readonly AnswerRule<GPUMemoryType> KnownGPUMemoryType = Known(
        GPUMemoryType.Unknown,
        GPUMemoryType.NoValue
    );

    public static readonly AnswerRule<BatteryChargingStatus> FreshChargingStatus = Known(
        BatteryChargingStatus.Unknown,
        BatteryChargingStatus.NoValue
    ) with
    {
        Keeps = _ => false,
    };

    public static readonly AnswerRule<MemoryUtilizationInfo> FreshMemoryUtilization = new(new MemoryUtilizationInfo())
    {
        IsValid = sample => sample != null,
        Complaint = Null,
    };

    public static readonly AnswerRule<IReadOnlyList<string>> FreshAudioDevices = FreshList<string>() with
    {
        Level = LogLevel.Info,
    };

    public static readonly AnswerRule<IReadOnlyList<PhysicalMemoryInfo>> KnownMemoryModules =
        FreshList<PhysicalMemoryInfo>() with
        {
            Keeps = _ => true,
        };

    public static readonly AnswerRule<IReadOnlyList<DeviceControllerInfo>> FreshControllers =
        FreshList<DeviceControllerInfo>();

    public static readonly AnswerRule<IReadOnlyList<DeviceStorageInfo>> FreshVolumes = FreshList<DeviceStorageInfo>();

    public static readonly AnswerRule<TriState> FreshTriState = new(TriState.Unknown);

    public static readonly AnswerRule<double> FreshDifference = new(0);

    public static readonly AnswerRule<Size> FreshSize = new(default(Size));

    public static readonly AnswerRule<Rect> FreshRect = new(default(Rect));

    private static AnswerRule<IReadOnlyList<T>> FreshList<T>() =>
        new([]) { IsValid = list => list != null, Complaint = Null };

    private static AnswerRule<T> Known<T>(T unknown, T noValue) =>
        new(unknown)
        {
            IsValid = value => !EqualityComparer<T>.Default.Equals(value, noValue),
            Complaint = "returned no value.",
            Keeps = _ => true,
        };
}
