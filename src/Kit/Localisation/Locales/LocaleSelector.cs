using Brisko.Core.QLogger;

namespace Brisko.Content.QLocalization;

/// <summary>The locales that the application has, and the one that it shows.</summary>
public sealed class LocaleSelector
{
    private readonly OrderedDictionary<string, Locale> locales = [];

    public LocaleSelector(Locale? defaultLocale = null)
    {
        DefaultLocale = CurrentLocale = defaultLocale ?? new Locale("en_US");
        locales.Add(DefaultLocale.Code, DefaultLocale);
    }

    public event EventHandler<LocaleChangedEventArgs>? LocaleChanged;

    public Locale DefaultLocale { get; private set; }

    public Locale CurrentLocale { get; private set; }

    /// <summary>Adds a locale, or puts it in the place of the one with the same code.</summary>
    public void RegisterLocale(Locale locale)
    {
        locales[locale.Code] = locale;
        if (CurrentLocale.Code == locale.Code)
            CurrentLocale = locale;
        if (DefaultLocale.Code == locale.Code)
            DefaultLocale = locale;
    }

    /// <summary>The locale with this code, or else the first one of its language.</summary>
    public Locale? GetLocale(string localeCode)
    {
        if (locales.TryGetValue(localeCode, out var locale))
            return locale;
        var language = localeCode.IndexOf('_') is var end and > 0 ? localeCode[..end] : null;
        return language is null
            ? null
            : locales.Values.FirstOrDefault(locale => locale.Code.StartsWith(language, StringComparison.Ordinal));
    }

    /// <returns>The current locale: the old one where there is none for the code.</returns>
    public Locale ChangeLocale(string localeCode)
    {
        Log<LocaleSelector>.Info("Changing locale from {0} to {1}.", CurrentLocale.Code, localeCode);
        if (GetLocale(localeCode) is { } target)
        {
            var previous = CurrentLocale;
            CurrentLocale = target;
            LocaleChanged?.Invoke(this, new LocaleChangedEventArgs(previous));
        }
        return CurrentLocale;
    }
}
