/*
 * Gathers the player's choice in a set of its own, so that no locale changes until he saves. The
 * set begins with the locales that are already enabled, and each press on a flag toggles one.
 * Saving hands it to EnabledLanguageScreenManager and closes. Opening alone already marks the
 * languages as seen.
 */
namespace Lexaloo.People;

/// <summary>Offers the new languages beside the one in which the player plays.</summary>
public sealed class EnabledLanguageScreenViewModel : DialogViewModelBase
{
    private readonly HashSet<LocaleCode> _selected = [];

    public static IReadOnlyList<LocaleCode> AvailableLocales =>
        [
            .. SettingsManager.OrderedSupportedLocales.Where(static locale =>
                locale != ModelRoot.SettingsManager.GetDefaultLocale()
            ),
        ];

    public bool LocaleCodeSelected(LocaleCode locale) => _selected.Contains(locale);

    public void OnFlagPressed(LocaleCode locale)
    {
        // Remove is false if the locale wasn't in the set, and then it is added; two presses
        // cancel out.
        if (!_selected.Remove(locale))
            _selected.Add(locale);
    }

    public void OnSaveButtonClick()
    {
        ModelRoot.EnabledLanguageScreenManager.UpdateSelectedLocales(_selected);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _selected.UnionWith(AvailableLocales.Where(ModelRoot.SettingsManager.GetIsLocaleEnabled));
        base.InitializeInternal(parent, data);
        ModelRoot.EnabledLanguageScreenManager.MarkLanguageSelectionDialogSeen();
    }
}
