/*
 * Remembers from where the player came and sends it with both the view and the clicks, so that
 * they can be compared by entry point. Both buttons go through Share, which counts the click
 * before it begins to share.
 */
namespace Lexaloo.People;

/// <summary>Offers ways to send somebody a link that begins a game with the player.</summary>
public sealed class InviteFriendsDialogViewModel : DialogViewModelBase
{
    private InviteFriendsDialogEntryPoint _from;

    public void OnEmailButtonPressed() => Share(ShareMethod.Mail);

    public void OnMoreButtonPressed() => Share(ShareMethod.More);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The fallback is named because the enum's plain default would be Atux, whose value is 0.
        _from = data.OfType<InviteFriendsDialogEntryPoint>().FirstOrDefault(InviteFriendsDialogEntryPoint.Deeplink);
        base.InitializeInternal(parent, data);
        InviteFriendsTaxonomy.TrackInviteFriendDialogShown(_from);
    }

    private void Share(ShareMethod method)
    {
        InviteFriendsTaxonomy.TrackInviteFriendDialogClicked(_from, method);
        // The button doesn't wait for the sharing; the task goes on with this class's log.
        ModelRoot
            .SharingManager.ShareLinkToPlayer(
                method,
                "invite",
                LocMain.Text("invite_friend_dialog_share_message"),
                LocMain.Text("invite_friend_dialog_share_subject")
            )
            .DoNotAwait(Log<InviteFriendsDialogViewModel>.Instance);
    }
}
