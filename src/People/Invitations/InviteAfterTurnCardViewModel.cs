using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>Offers to invite somebody while the opponent is to move.</summary>
public sealed class InviteAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot.InviteFriendsUIManager.ShowInviteFriendsScreen(InviteFriendsDialogEntryPoint.Atux);
    }
}
