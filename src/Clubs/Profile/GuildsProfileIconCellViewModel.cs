namespace Lexaloo.Clubs;

/// <summary>A shield to choose.</summary>
public sealed class GuildsProfileIconCellViewModel : ViewModelBase
{
    private string _icon = GuildsUtils.DefaultGuildIcon;
    private GuildsProfileIconDialogViewModel? _dialog;

    public ExternalTextureRef Icon => GuildsUIManager.ShieldOf(_icon);

    public bool IsSelected => _dialog?.IconSelected == _icon;

    public void OnCellSelect() => _dialog?.Select(_icon);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _icon = (string)data[0]!;
        base.InitializeInternal(parent, data);
        if (_dialog is null && (_dialog = RootDialogViewModel as GuildsProfileIconDialogViewModel) is not null)
            _dialog.PropertyChanged += HandleChoice;
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _dialog?.PropertyChanged -= HandleChoice;
        base.OnDestroyed();
    }

    private void HandleChoice(object sender, string propertyName) => NotifyPropertyChanged(nameof(IsSelected));
}
