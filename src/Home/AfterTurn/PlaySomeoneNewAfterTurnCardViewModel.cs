/*
 * Starts a game with the card's user and reports the press to the dialog; the card type decides
 * how the new game's origin is recorded.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Somebody with whom the player has no game, chosen or drawn.</summary>
public sealed class PlaySomeoneNewAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        var type =
            cell.CellType == AfterTurnCellType.PickMyMatch
                ? GameCreateType.AtuxPickMyMatch
                : GameCreateType.AtuxDiscover;
        // Without a game UI no game starts, yet the dialog is still told.
        ModelRoot
            .Find<IGameUIManager>()
            ?.StartCreateGameFlow(cell.User!.HqxId, type)
            .DoNotAwait(Log<PlaySomeoneNewAfterTurnCardViewModel>.Instance);
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
