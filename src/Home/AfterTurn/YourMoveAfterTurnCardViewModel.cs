/*
 * Counts the other waiting games on the cards as passed over once more, then enters the chosen one
 * and reports the press.
 */
using Lexaloo.Board;

namespace Lexaloo.Home;

/// <summary>Another game waits for the player.</summary>
public sealed class YourMoveAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        ModelRoot.AfterTurnUIManager.IncrementYourTurnIgnoreCount(cell.Game!.Id!.Value);
        ModelRoot.Find<IGameUIManager>()?.EnterGame(cell.Game, "games_list");
        Dialog?.HandleAfterTurnCellCtaPress();
    }
}
