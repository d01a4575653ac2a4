using Lightbox;

namespace Brisko.Content.QLocalization;

public static class CardletDeviceLocale
{
    /// <summary>The device's locale in the form of <see cref="Locale.Code"/>, whatever the system writes: "en_US".</summary>
    public static string GetDeviceLocaleCode()
    {
        var code = Host.Current.Device.Locale.Replace('-', '_').ToLowerInvariant();
        var region = code.IndexOf('_') + 1;
        return region == 0 ? code : code[..region] + code[region..].ToUpperInvariant();
    }
}
