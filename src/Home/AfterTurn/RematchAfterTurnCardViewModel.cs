/*
 * Starts a rematch of the card's game and reports the press to the dialog without waiting for the
 * flow to end.
 */
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>A game that has ended can be followed by another.</summary>
public sealed class RematchAfterTurnCardViewModel : AfterTurnCardViewModel
{
    protected override void Act(AfterTurnCellModel cell)
    {
        Start(cell.Game!).DoNotAwait(Log<RematchAfterTurnCardViewModel>.Instance);
        Dialog?.HandleAfterTurnCellCtaPress();
    }

    private async Task Start(GameModel before)
    {
        var game = await ModelRoot.GameUIManager.StartRematchFlow(before, GameCreateType.AtuxRematch);
        // When no game came of it, the old one supplies type and opponent, and the last argument
        // says false.
        if ((game ?? before) is { GameType: GameType.VadevIdeve, Opponent.HqxId: var opponent })
            VadevIdeveTaxonomy.TrackGameCreate("atux_rematch_vadev_ideve", opponent, game is not null);
    }
}
