using Brisko.Core.Platform;

namespace Lexaloo.App;

public static class DeviceInfoExtensions
{
    private static readonly string[] SupportedLanguages = ["de", "en", "es", "fr", "gb", "it", "pt"];

    /// <summary>The language of the device's locale, such as "de" of "de_AT".</summary>
    public static string Language(this DeviceInfoBase deviceInfo) =>
        deviceInfo.LocaleCode is { Length: > 2 } locale && locale[1] != '-' ? locale[..2] : deviceInfo.LocaleCode;

    /// <summary>The device's language if the game speaks it, otherwise English.</summary>
    public static string SupportedLanguage(this DeviceInfoBase deviceInfo) =>
        SupportedLanguages.Contains(deviceInfo.Language()) ? deviceInfo.Language() : "en";

    public static bool Is64Bit(this DeviceInfoBase _) => Environment.Is64BitProcess;
}
