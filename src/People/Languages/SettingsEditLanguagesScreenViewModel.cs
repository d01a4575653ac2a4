namespace Lexaloo.People;

/// <summary>The language of the game itself, and those in which the player plays.</summary>
public sealed class SettingsEditLanguagesScreenViewModel : DialogViewModelBase
{
    public static IReadOnlyList<LocaleCode> Locales => SettingsManager.OrderedSupportedLocales;

    /// <summary>The same ones, anew whenever another one is chosen.</summary>
    public static IReadOnlyList<LocaleCode> GameLanguages => [.. Locales];

    public void ChooseGameLanguage(LocaleCode language)
    {
        ModelRoot.Plenk.Get<LocalizationManager>().ChooseLanguage(language);
        NotifyPropertyChanged(nameof(GameLanguages));
    }
}
