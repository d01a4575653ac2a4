/*
 * Shows one locale of the dialog for new languages. Whether it is selected is kept in the root
 * dialog, which is asked on each read and told of each press.
 */
namespace Lexaloo.People;

/// <summary>A language that the player can choose besides the others.</summary>
public sealed class EnabledLanguageViewModel : ViewModelBase
{
    private LocaleCode _locale;

    public string LanguageName => LocUtils.GetOwnLanguageName(_locale);

    /// <summary>
    /// Under another kind of dialog Screen is null, and the comparison makes that false.
    /// </summary>
    public bool IsSelected => Screen?.LocaleCodeSelected(_locale) == true;

    private EnabledLanguageScreenViewModel? Screen => RootDialogViewModel as EnabledLanguageScreenViewModel;

    public void OnSelected()
    {
        Screen?.OnFlagPressed(_locale);
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _locale = (LocaleCode)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
