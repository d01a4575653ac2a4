using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Game;

// The languages in which the player plays, one of them by default.
public sealed partial class SettingsManager
{
    /// <summary>As screens show them. The next one takes over when the default is switched off.</summary>
    public static IReadOnlyList<LocaleCode> OrderedSupportedLocales { get; } = [.. LocUtils.Languages];

    public int NumLocalesEnabled => EnabledLocales.Count();

    /// <summary>Something has changed that <see cref="UpdateLocalesForUser"/> hasn't sent.</summary>
    public bool IsLocaleStateDirty { get; set; }

    public bool GetIsLocaleEnabled(LocaleCode locale) => Model.LocaleState.GetValueOrDefault(locale);

    public LocaleCode GetDefaultLocale() => Model.DefaultLocale;

    /// <returns>False for the last one that is left, and for one that the game doesn't know.</returns>
    public bool SetLocaleEnabled(LocaleCode locale, bool enabled)
    {
        if (!Model.LocaleState.ContainsKey(locale))
        {
            Log<SettingsManager>.Error("Locale {0} is not supported.", locale);
            return false;
        }
        if (!enabled && NumLocalesEnabled < 2)
            return false;
        if (enabled && NumLocalesEnabled < 1)
            Model.DefaultLocale = locale;
        Model.LocaleState[locale] = enabled;
        if (!enabled && locale == Model.DefaultLocale)
            Model.DefaultLocale = NextEnabledAfter(locale);
        KeepLocaleChange();
        IsLocaleStateDirty = true;
        Save();
        return true;
    }

    public void SetDefaultLocale(LocaleCode locale)
    {
        Model.DefaultLocale = locale;
        UpdateLocalesForUser();
        SaveAndNotify();
    }

    /// <summary>Sends the choice as soon as the back end can take it.</summary>
    public void UpdateLocalesForUser()
    {
        KeepLocaleChange();
        var isNew = _users.CurrentUser is { } self && FirstLanguageOf(self) != Model.DefaultLocale;
        var telling = _sending.Begin();
        if (isNew)
            GameEventBus.Instance.Dispatch(new FirstLanguageChosenEvent(telling));
        IsLocaleStateDirty = false;
    }

    /// <summary>Whatever depends on the languages comes anew, as if he had chosen them here.</summary>
    private async Task FollowOtherDevice()
    {
        var (player, first, enabled) = (_users.CurrentUser, Model.DefaultLocale, EnabledLocales.ToList());
        await _users.FetchOwnData();
        if (player != _users.CurrentUser)
            return;
        if (first != Model.DefaultLocale)
            GameEventBus.Instance.Dispatch(new FirstLanguageChosenEvent(Task.FromResult(true)));
        if (first != Model.DefaultLocale || !EnabledLocales.SequenceEqual(enabled))
            GameEventBus.Instance.Dispatch(new UserLocaleChangedEvent());
    }

    // From now on it is sent, if not now then at the next start.
    private void KeepLocaleChange()
    {
        var enabled = EnabledLocales.Select(static locale => locale.WrapStringEnum());
        Keep(new() { Locale = Model.DefaultLocale.WrapStringEnum(), EnabledLocales = [.. enabled] });
    }

    private IEnumerable<LocaleCode> EnabledLocales =>
        Model.LocaleState.Where(static locale => locale.Value).Select(static locale => locale.Key);

    private static LocaleCode FirstLanguageOf(CurrentUserModel self) =>
        self.Locale == LocaleCode.GB ? LocaleCode.EN : self.Locale.Value;

    private LocaleCode NextEnabledAfter(LocaleCode locale)
    {
        var start = OrderedSupportedLocales.Index().First(place => place.Item == locale).Index + 1;
        return OrderedSupportedLocales
            .Skip(start)
            .Concat(OrderedSupportedLocales.Take(start))
            .First(GetIsLocaleEnabled);
    }

    private void InitializeLocales(CurrentUserModel self)
    {
        if (Model.Unsent?.Fields?.EnabledLocales is not null)
            return;
        Model.DefaultLocale = FirstLanguageOf(self);
        foreach (var locale in OrderedSupportedLocales)
            Model.LocaleState[locale] = self.EnabledLocales.Any(enabled => enabled == locale);
        // Nobody plays in no language at all.
        Model.LocaleState[Model.DefaultLocale] = true;
    }
}
