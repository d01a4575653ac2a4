namespace Lexaloo.Home;

/// <summary>One of the first opponents.</summary>
public sealed class NuxCellViewModel : ViewModelBase
{
    private UserModel _user = new();

    public UserModel UserModel => _user;

    public string DisplayName => _user.DisplayName;

    public string SubTitle => ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(_user);

    public bool Selected { get; private set; } = true;

    public void OnCellClicked()
    {
        Selected = !Selected;
        NotifyPropertyChanged(nameof(Selected));
        Object.Above<NuxStartGameDialogViewModel>()?.SetSelected(_user);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _user))
            base.InitializeInternal(parent, data);
    }
}
