/*
 * Shows one friend and sends him an invitation through TieredReferralManager. CanInvite joins two
 * memories: _invited covers the time while a request runs, and the manager's saved ids cover the
 * time after it has succeeded.
 */
namespace Lexaloo.People;

/// <summary>A friend whom the player could bring back.</summary>
public sealed class RecommendedInviteCellViewModel : ViewModelBase
{
    private UserModel? _invited;

    public UserModel? User { get; private set; }

    public string PlayerName => User?.DisplayName ?? "";

    public string LastSeen => User is null ? "" : ModelRoot.DiscoverManager.GetSubtitleForPlayerCard(User);

    public bool CanInvite =>
        User is not null && User != _invited && !ModelRoot.TieredReferralManager.HasInvitedUser(User);

    public void OnInvitePressed()
    {
        // Checked again here, so a second press while the first request runs does nothing.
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
        var player = ModelRoot.UserManager.CurrentUser;
        // Set before the first await, so that the button is already off while the request runs.
        _invited = friend;
        NotifyPropertyChanged(nameof(CanInvite));
        var isInvited = await ModelRoot.TieredReferralManager.Invite(friend);
        // He may have logged out, or closed the game.
        if (ModelRoot is null || player != ModelRoot.UserManager.CurrentUser)
            return;
        // After success HasInvitedUser keeps CanInvite false. After failure nothing holds it any
        // more, so the player can try again.
        _invited = null;
        NotifyPropertyChanged(nameof(CanInvite));
        if (!isInvited)
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }
}
