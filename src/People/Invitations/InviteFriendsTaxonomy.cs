/*
 * Counts views of the invite dialog and clicks in it under the same names, so that only the
 * phylum, the method and the entry point differ. A view has no share method and passes null.
 */
using Lexaloo.Common.Enumerations;

namespace Lexaloo.People;

/// <summary>What is counted of invitations.</summary>
public static class InviteFriendsTaxonomy
{
    public static void TrackInviteFriendDialogShown(InviteFriendsDialogEntryPoint from) => Track("viewed", null, from);

    public static void TrackInviteFriendDialogClicked(InviteFriendsDialogEntryPoint from, ShareMethod method) =>
        Track("clicked", method.GetEnumStringValue(), from);

    private static void Track(string phylum, string? method, InviteFriendsDialogEntryPoint from) =>
        Counters.Count("flows", "new_invite_friend_dialog", phylum, method, genus: from.GetEnumStringValue());
}
