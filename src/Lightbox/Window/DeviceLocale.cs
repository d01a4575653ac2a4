using System.Globalization;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>The language and region that the player has chosen in the system, such as de_AT.</summary>
public static unsafe class DeviceLocale
{
    private const string Unknown = "en_US";

    public static string Find()
    {
        try
        {
            return FindVariable() ?? Ask();
        }
        catch (DllNotFoundException)
        {
            // Somebody still has to be told what is missing.
            return Unknown;
        }
    }

    /// <summary>A Linux's variables, as de_AT.UTF-8, that overrule LANG. The library reads only that.</summary>
    private static string? FindVariable()
    {
        string[] variables = OperatingSystem.IsLinux() ? ["LC_ALL", "LC_MESSAGES"] : [];
        var value = variables
            .Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(static text => text is { Length: > 0 });
        var parts = value?.Split('.', '@')[0].Split('_');
        return parts is null ? null : Name(parts[0], parts.ElementAtOrDefault(1));
    }

    private static string Ask()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales is null)
            return Unknown;
        var found = count == 0 ? Unknown : Name(TextAt((*locales)->language), TextAt((*locales)->country));
        SDL_free((nint)locales);
        return found;
    }

    private static string? TextAt(byte* text) => Marshal.PtrToStringUTF8((nint)text);

    internal static string Name(string? language, string? country)
    {
        if (string.IsNullOrEmpty(language))
            return Unknown;
        if (!string.IsNullOrEmpty(country))
            return $"{language}_{country}";
        try
        {
            // "POSIX" is a language to the system, and to .NET a culture without a name.
            return CultureInfo.CreateSpecificCulture(language).Name is { Length: > 0 } name
                ? name.Replace('-', '_')
                : Unknown;
        }
        catch (CultureNotFoundException)
        {
            return language;
        }
    }
}
