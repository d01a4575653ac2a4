/*
 * Keeps the registered locales by code, together with the default and the current one.
 * ChangeLocale finds its target through GetLocale, swaps the current locale and then tells the
 * listeners. The order of registration matters, since it decides which region answers for a
 * language.
 */
using Brisko.Core.QLogger;

namespace Brisko.Content.QLocalization;

public sealed class LocaleSelector : LocaleSelectorBase
{
    private readonly OrderedDictionary<string, Locale> _locales = [];
    private Locale _defaultLocale;
    private Locale _currentLocale;

    /// <param name="defaultLocale">English without one.</param>
    public LocaleSelector(Locale? defaultLocale = null)
    {
        _defaultLocale = _currentLocale = defaultLocale ?? new Locale("en_US");
        _locales.Add(_currentLocale.Code, _currentLocale);
    }

    public override event EventHandler<LocaleChangedEventArgs>? LocaleChanged;

    public override Locale DefaultLocale => _defaultLocale;

    public override Locale CurrentLocale => _currentLocale;

    public override void RegisterLocale(Locale locale)
    {
        // A known code keeps its old position; the two fields below hold references of their own,
        // so they must follow.
        _locales[locale.Code] = locale;
        if (_currentLocale.Code == locale.Code)
            _currentLocale = locale;
        if (_defaultLocale.Code == locale.Code)
            _defaultLocale = locale;
    }

    public override Locale? GetLocale(string localeCode)
    {
        if (_locales.TryGetValue(localeCode, out var locale))
            return locale;
        // "pt_PT" falls back on the first code that starts with "pt"; a code without an underscore
        // must match exactly.
        var language = localeCode.IndexOf('_') is var end and > 0 ? localeCode[..end] : null;
        return language is null
            ? null
            : _locales.Values.FirstOrDefault(locale => locale.Code.StartsWith(language, StringComparison.Ordinal));
    }

    public override Locale ChangeLocale(string localeCode)
    {
        Log<LocaleSelector>.Info("Changing locale from {0} to {1}.", _currentLocale.Code, localeCode);
        if (GetLocale(localeCode) is { } target)
        {
            var previous = _currentLocale;
            _currentLocale = target;
            // Raised after the swap, so handlers already see the new CurrentLocale.
            LocaleChanged?.Invoke(this, new LocaleChangedEventArgs(previous));
        }
        return _currentLocale;
    }
}
