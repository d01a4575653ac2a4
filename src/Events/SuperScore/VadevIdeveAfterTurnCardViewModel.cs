/*
 * Begins a super-score game with the user of the tapped cell and tells the dialog of the press.
 */
using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>A super-score game, for whoever waits for others.</summary>
public sealed class VadevIdeveAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        // The cell must have a user here.
        ModelRoot
            .VadevIdeveUIManager.PlayWith(
                cell.User!,
                GameCreateType.AtuxPickMyMatch,
                "atux_pick_match_vadev_ideve",
                ModelRoot.UserManager.CurrentUser?.DefaultLocale()
            )
            .DoNotAwait(Log<VadevIdeveAfterTurnCardViewModel>.Instance);
        // Runs without waiting for the game to be created.
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
