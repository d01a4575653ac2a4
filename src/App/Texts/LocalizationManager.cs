using Brisko.Content.QLocalization;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>Chooses the language of the game, and has its texts read.</summary>
public sealed class LocalizationManager(
    LocaleSelectorBase localeSelector,
    TranslatorBase translator,
    DeviceInfoBase deviceInfo
)
{
    private readonly Observable<bool> _locDataHasBeenLoaded = new(false);
    private readonly Observable<bool> _isReloading = new(false);

    /// <summary>Whether there were texts once, which then stay.</summary>
    public IReadOnlyObservable<bool> LocDataHasBeenLoaded => _locDataHasBeenLoaded;

    public IReadOnlyObservable<bool> IsReloading => _isReloading;

    public void RegisterLocales()
    {
        foreach (var locale in Locales.ByLanguage.Values)
            localeSelector.RegisterLocale(new Locale(locale));
    }

    /// <summary>The device's, or the nearest to it.</summary>
    public Locale GetCurrentLocale() =>
        localeSelector.GetLocale(deviceInfo.LocaleCode.Replace('-', '_')) ?? localeSelector.CurrentLocale;

    /// <summary>Has the game speak another language from now on. What is on the screen follows.</summary>
    public void ChooseLanguage(LocaleCode language)
    {
        if (LocUtils.GetLocaleOf(language) is not { } locale || deviceInfo is not DeviceInfoInLanguage device)
            return;
        device.Choose(locale);
        RequestReload();
        GameEventBus.Instance.Dispatch(FontChangedEvent.Instance);
    }

    /// <summary>Reads only what the loading screen says.</summary>
    public void LoadStartupStrings() => Load("Startup");

    /// <summary>Reads all texts anew, after new ones have come.</summary>
    public void RequestReload() => Load(package: null);

    private void Load(string? package)
    {
        _isReloading.Value = true;
        try
        {
            var locale = GetCurrentLocale();
            var isLoaded = TryLoad(locale, package);
            if (!isLoaded && !locale.Equals(localeSelector.DefaultLocale))
                isLoaded = TryLoad(locale = localeSelector.DefaultLocale, package);
            if (!isLoaded)
                return;
            _locDataHasBeenLoaded.Value = true;
            if (locale.Code != localeSelector.CurrentLocale.Code)
                localeSelector.ChangeLocale(locale.Code);
        }
        finally
        {
            _isReloading.Value = false;
        }
    }

    private bool TryLoad(Locale locale, string? package)
    {
        Result<LoadError> result = translator.ReloadStrings(locale, package);
        if (!result.IsSuccessful)
        {
            Log<LocalizationManager>.Error(
                result.ErrorInfo.Exception,
                "Unable to load {0}({1}).",
                locale.Code,
                result.ErrorInfo.Error
            );
        }
        return result.IsSuccessful;
    }
}
