namespace Brisko.Content.QLocalization;

/// <summary>The locales that the application has, and the one that it shows.</summary>
public abstract class LocaleSelectorBase
{
    public abstract event EventHandler<LocaleChangedEventArgs>? LocaleChanged;

    public abstract Locale DefaultLocale { get; }

    public abstract Locale CurrentLocale { get; }

    /// <summary>Adds a locale, or puts it in the place of the one with the same code.</summary>
    public abstract void RegisterLocale(Locale locale);

    /// <summary>The locale with this code, or else the first one of its language.</summary>
    public abstract Locale? GetLocale(string localeCode);

    /// <returns>The current locale: the old one where there is none for the code.</returns>
    public abstract Locale ChangeLocale(string localeCode);
}
