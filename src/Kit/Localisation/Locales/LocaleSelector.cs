using Brisko.Core.QLogger;

namespace Brisko.Content.QLocalization;

public sealed class LocaleSelector : LocaleSelectorBase
{
    private readonly OrderedDictionary<string, Locale> locales = [];
    private Locale defaultLocale;
    private Locale currentLocale;

    /// <param name="defaultLocale">English without one.</param>
    public LocaleSelector(Locale? defaultLocale = null)
    {
        this.defaultLocale = currentLocale = defaultLocale ?? new Locale("en_US");
        locales.Add(currentLocale.Code, currentLocale);
    }

    public override event EventHandler<LocaleChangedEventArgs>? LocaleChanged;

    public override Locale DefaultLocale => defaultLocale;

    public override Locale CurrentLocale => currentLocale;

    public override void RegisterLocale(Locale locale)
    {
        locales[locale.Code] = locale;
        if (currentLocale.Code == locale.Code)
            currentLocale = locale;
        if (defaultLocale.Code == locale.Code)
            defaultLocale = locale;
    }

    public override Locale? GetLocale(string localeCode)
    {
        if (locales.TryGetValue(localeCode, out var locale))
            return locale;
        var language = localeCode.IndexOf('_') is var end and > 0 ? localeCode[..end] : null;
        return language is null
            ? null
            : locales.Values.FirstOrDefault(locale => locale.Code.StartsWith(language, StringComparison.Ordinal));
    }

    public override Locale ChangeLocale(string localeCode)
    {
        Log<LocaleSelector>.Info("Changing locale from {0} to {1}.", currentLocale.Code, localeCode);
        if (GetLocale(localeCode) is { } target)
        {
            var previous = currentLocale;
            currentLocale = target;
            LocaleChanged?.Invoke(this, new LocaleChangedEventArgs(previous));
        }
        return currentLocale;
    }
}
