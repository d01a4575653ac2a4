using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

internal static class BotGameExtensions
{
    /// <summary>The player's own, with those that were bought.</summary>
    /// <param name="usualMoves">Of both players, where the game's rules don't say how many.</param>
    public static int CountMovesLeft(this GameModel game, int usualMoves)
    {
        var limit = game
            .GameData.ExtraRules?.Select(static rule => rule.MoveCountGameOverRule?.MoveCount)
            .FirstOrDefault(static count => count is not null);
        var played = game.Moves.Count(move =>
            move is not null && move.UserId == game.LocalPlayer?.HqxId && move.GetMoveType() != MoveType.SwapPlus
        );
        return Math.Max((int)(limit ?? usualMoves) / 2 - played, 0);
    }
}
