namespace Lexaloo.People;

/// <summary>A friend whom the player could bring back.</summary>
public sealed class RecommendedInviteCellViewModel : ViewModelBase
{
    private bool _isInviting;

    public UserModel? User { get; private set; }

    public string PlayerName => User?.DisplayName ?? "";

    public string LastSeen => User is null ? "" : ModelRoot.DiscoverManager.GetSubtitleForPlayerCard(User);

    public bool CanInvite => !_isInviting && User is not null && !ModelRoot.TieredReferralManager.HasInvitedUser(User);

    public void OnInvitePressed()
    {
        if (CanInvite)
            Invite(User!).DoNotAwait(Log<RecommendedInviteCellViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        User = (UserModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private async Task Invite(UserModel friend)
    {
        _isInviting = true;
        NotifyPropertyChanged(nameof(CanInvite));
        var isInvited = await ModelRoot.TieredReferralManager.Invite(friend);
        _isInviting = false;
        NotifyPropertyChanged(nameof(CanInvite));
        if (!isInvited)
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }
}
