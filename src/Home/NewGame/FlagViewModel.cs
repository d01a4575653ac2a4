using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>One of the languages that a game can be played in.</summary>
public sealed class FlagViewModel : ViewModelBase
{
    private static readonly Dictionary<LocaleCode, string> OwnNames = new()
    {
        [LocaleCode.EN] = "English",
        [LocaleCode.DE] = "Deutsch",
        [LocaleCode.ES] = "Español",
        [LocaleCode.FR] = "Français",
        [LocaleCode.IT] = "Italiano",
        [LocaleCode.PT] = "Português",
    };

    private LocaleCode _locale;
    private CreateGameDialogViewModel? _dialog;

    public string LanguageDisplayName => OwnNames.GetValueOrDefault(_locale, "");

    public bool IsSelected => _dialog?.SelectedLocale.Value == _locale;

    public void OnSelected() => _dialog?.SelectedLocale.Value = _locale;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _locale = (LocaleCode)data[0]!;
        _dialog = Object.Parent!.Above<CreateGameDialogViewModel>();
        base.InitializeInternal(parent, data);
        _dialog?.SelectedLocale.Changed += HandleSelection;
        NotifyPropertyChanged(nameof(LanguageDisplayName));
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void OnDestroyed()
    {
        _dialog?.SelectedLocale.Changed -= HandleSelection;
        base.OnDestroyed();
    }

    private void HandleSelection(object? sender, EventArgs? e) => NotifyPropertyChanged(nameof(IsSelected));
}
