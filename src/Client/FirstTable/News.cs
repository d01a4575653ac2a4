/*
 * Words one recorded move as a line of news, chosen by its type, and tells whether a play laid
 * down enough tiles to count as a bingo.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Client.FirstTable;

/// <summary>Says in plain words what a player did, and what the points came from.</summary>
internal static class News
{
    private const int MostWords = 3;

    public static string Of(MoveHistory move, string player) =>
        move.MoveType switch
        {
            MoveType.Play => $"{player} played {TextOf(move.Words)} for {move.Score}",
            MoveType.Swap when move.SwappedPieces.Count == 1 => $"{player} swapped one tile",
            MoveType.Swap => $"{player} swapped {move.SwappedPieces.Count} tiles",
            MoveType.Resign => $"{player} resigned",
            _ => $"{player} passed",
        };

    public static bool IsBingo(this MoveHistory move) =>
        move.MoveType == MoveType.Play && move.PieceMoves.Count == GameSimulation.BingoTileCount;

    /// <summary>
    /// Needs at least one word. Up to three are all named, as in "A, B and C"; from four on only
    /// the first is, so four words give "A and 3 other words".
    /// </summary>
    private static string TextOf(IReadOnlyList<string> words) =>
        words.Count switch
        {
            1 => words[0],
            <= MostWords => $"{string.Join(", ", words.SkipLast(1))} and {words[^1]}",
            _ => $"{words[0]} and {words.Count - 1} other words",
        };
}
