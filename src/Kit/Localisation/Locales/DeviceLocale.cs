namespace Brisko.Content.QLocalization;

public static class DeviceLocale
{
    /// <summary>The code of a locale as operating systems write it: "en-us" is "en_US".</summary>
    public static string GetDeviceLocaleCode(string systemLocale)
    {
        var code = systemLocale.Replace('-', '_').ToLowerInvariant();
        var region = code.IndexOf('_') + 1;
        return region == 0 ? code : code[..region] + code[region..].ToUpperInvariant();
    }
}
