/*
 * Fills the result dialog from a finished game: who won and why, both scores, and the player's own
 * best word and number of bingos. Open does the work and hands the dialog back, while ReasonOf
 * works out the ending from the resignation flag and the tiles left on both racks. The two
 * callbacks are only hooked to the buttons here.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Client.FirstTable;

/// <summary>Tells how the game ended.</summary>
internal static class ResultDialog
{
    public static Dialog Open(PhoneScreen phone, GameSimulation game, Opponent opponent, Action again, Action newGame)
    {
        var dialog = phone.Open("table/Result");
        // The last board is worth a look.
        dialog.OnDismissed();
        dialog.On("Again", again);
        dialog.On("NewGame", newGame);

        var panel = dialog.Panel;
        // Whatever is neither a tie nor a win is told as the opponent's victory.
        panel.TextOf("Title").Text = game.GameOverReason switch
        {
            GameOverReason.Tie => "A draw",
            GameOverReason.Win => "You won!",
            _ => $"{opponent.Name} won",
        };
        panel.TextOf("Reason").Text = ReasonOf(game, opponent);
        panel.Find("Opponent")!.ShowOpponent(opponent);
        panel.TextOf("OpponentName").Text = opponent.Name;
        panel.TextOf("YourPoints").Text = $"{game.LocalPlayerScore}";
        panel.TextOf("OpponentPoints").Text = $"{game.OpponentScore}";
        // The winner's points are coloured; after a tie neither score is.
        if (game.GameOverReason != GameOverReason.Tie)
            panel.TextOf(game.WinningPlayerIndex == game.LocalPlayerIndex ? "YourPoints" : "OpponentPoints").Color =
                new(0x1E, 0x70, 0xC3);

        // Swaps, passes and the opponent's moves are left out, so the figures below are the
        // player's alone.
        var plays = game
            .MoveHistories.Where(move => move.MoveType == MoveType.Play && move.PlayerIndex == game.LocalPlayerIndex)
            .ToList();
        // Null when the player never made a play, hence the dashes below. Among equal scores the
        // earliest play wins.
        var best = plays.MaxBy(move => move.Score);
        panel.TextOf("BestWord").Text = best?.MainWordMade ?? "–";
        panel.TextOf("BestPoints").Text = best is null ? "–" : $"{best.Score}";
        panel.TextOf("Bingos").Text = $"{plays.Count(News.IsBingo)}";
        return dialog;
    }

    /// <summary>
    /// The order of the tests matters: after a resignation both racks may still hold tiles, and the
    /// last line would then blame three turns without points.
    /// </summary>
    private static string ReasonOf(GameSimulation game, Opponent opponent)
    {
        var own = game.GetLocalPlayerTileRack().Tiles;
        var others = game.GetTileRackForPlayer(game.OpponentIndex).Tiles;
        if (game.IsResigned())
            return "You resigned";
        if (own.Count == 0)
            return $"You used all tiles: {PointsOf(others)} from {opponent.Name}";
        if (others.Count == 0)
            return $"{opponent.Name} used all tiles: {PointsOf(own)} from you";
        return $"Three turns without points: your tiles cost {own.Sum(tile => tile.Score)}";
    }

    /// <summary>
    /// The pattern with var matches any sum and only gives it a name, so the comparison with 1
    /// decides: 1 gives "1 point", 0 gives "0 points".
    /// </summary>
    private static string PointsOf(IEnumerable<GameboardTile> tiles) =>
        tiles.Sum(tile => tile.Score) is var points && points == 1 ? "1 point" : $"{points} points";
}
