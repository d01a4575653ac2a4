namespace Lexaloo.Clubs;

/// <summary>Somebody who could lead the club next.</summary>
public sealed class GuildsLeaderSelectionCellViewModel : ViewModelBase
{
    private GuildsLeaderSelectionViewModel? _dialog;

    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.DisplayName ?? "";

    public bool IsSelected => UserModel is not null && _dialog?.SelectedUser == UserModel;

    public void OnCellPressed() => _dialog?.OnUserPressed(UserModel!);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = (UserModel)data[0]!;
        base.InitializeInternal(parent, data);
        if (_dialog is null && (_dialog = RootDialogViewModel as GuildsLeaderSelectionViewModel) is not null)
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
