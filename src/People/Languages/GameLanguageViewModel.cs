/*
 * Shows one locale as a choice for the game's own language. It compares itself with the current
 * locale on each read and leaves the change to the settings screen, if that is the root dialog.
 */
namespace Lexaloo.People;

/// <summary>A language that the game can speak.</summary>
public sealed class GameLanguageViewModel : ViewModelBase
{
    private LocaleCode _language;

    public string LanguageName => LocUtils.GetOwnLanguageName(_language);

    public bool IsSelected => LocUtils.GetCurrentLocaleCode() == _language;

    public void OnSelected() =>
        (RootDialogViewModel as SettingsEditLanguagesScreenViewModel)?.ChooseGameLanguage(_language);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _language = (LocaleCode)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
