namespace Lexaloo.Home;

/// <summary>One of the languages that a game can be played in.</summary>
public sealed class FlagViewModel : ViewModelBase
{
    private LocaleCode _locale;
    private CreateGameDialogViewModel? _dialog;

    public string LanguageDisplayName => LocUtils.GetOwnLanguageName(_locale);

    public bool IsSelected => _dialog?.SelectedLocale.Value == _locale;

    public void OnSelected() => _dialog?.SelectedLocale.Value = _locale;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _locale = (LocaleCode)data[0]!;
        _dialog = Object.Parent!.Above<CreateGameDialogViewModel>();
        base.InitializeInternal(parent, data);
        _dialog?.SelectedLocale.Changed += HandleSelection;
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _dialog?.SelectedLocale.Changed -= HandleSelection;
        base.OnDestroyed();
    }

    private void HandleSelection(object? sender, EventArgs? e) => NotifyPropertyChanged(nameof(IsSelected));
}
