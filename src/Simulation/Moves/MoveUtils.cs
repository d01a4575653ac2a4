/*
 * Answers small questions about a move or a simulation's history: the text of a found word, the
 * bonus squares a move covered, whether the last move is still unseen. The multiplier methods map
 * a square's kind to a factor and fall back to 1. The two player counts share LocalPlayerHistories
 * and differ only in whether IsPartialMove entries are left out.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Simulation.Moves;

/// <summary>Questions about moves that several screens and rules ask.</summary>
public static partial class MoveUtils
{
    public static string GetLocalizedWord(PossibleMove possibleMove, LocLanguage language)
    {
        var word = new LocWord(language);
        word.InitFromIndexes(possibleMove.Word);
        return word.Text;
    }

    /// <summary>
    /// Letter and word multiplier squares count; any other kind of square gives false.
    /// </summary>
    public static bool IsBonusTile(GameSimulation simulation, TileMove tileMove) =>
        simulation.GetBonusTileTypeAtCoord(tileMove.Coord)
            is BoardBonusDL
                or BoardBonusTL
                or BoardBonusDW
                or BoardBonusTW;

    public static int CountBonusTiles(GameSimulation simulation, MoveHistory moveHistory) =>
        moveHistory.PieceMoves.Count(piece => IsBonusTile(simulation, piece));

    /// <summary>For showing a square; scores have their own table.</summary>
    public static int GetLetterMultiplier(BoardBonusTileType kind) =>
        kind switch
        {
            BoardBonusDL => 2,
            BoardBonusTL => 3,
            _ => 1,
        };

    /// <summary>For showing a square; scores have their own table.</summary>
    public static int GetWordMultiplier(BoardBonusTileType kind) =>
        kind switch
        {
            BoardBonusDW => 2,
            BoardBonusTW => 3,
            _ => 1,
        };

    /// <summary>
    /// Needs a last entry that placed tiles. On the local player's turn its owner is not checked;
    /// otherwise the end dialog must be due and the entry must be someone else's. With
    /// LastSeenMoveIndex 4 and LastPlayedTurnIndex 5 the result can be true, with 5 and 5 it is
    /// false.
    /// </summary>
    public static bool HasUnSeenOpponentMove(GameSimulation simulation) =>
        simulation.LastMoveHistory is { PieceMoves.Count: > 0 } last
        && (
            simulation.IsLocalPlayersTurn
            || simulation.ShouldShowEndOfGameDialog() && last.PlayerIndex != simulation.LocalPlayerIndex
        )
        && simulation.Game.LastSeenMoveIndex < simulation.LastPlayedTurnIndex;

    /// <summary>The local player's moves and power-up steps.</summary>
    public static int GetLocalPlayerMoveCount(GameSimulation? simulation) => LocalPlayerHistories(simulation).Count();

    /// <summary>The local player's moves without power-up steps.</summary>
    public static int GetLocalPlayerTurnCount(GameSimulation? simulation) =>
        LocalPlayerHistories(simulation).Count(history => !IsPartialMove(history.MoveType));

    /// <summary>
    /// Without a simulation the sequence is empty, so both counts are 0.
    /// </summary>
    private static IEnumerable<MoveHistory> LocalPlayerHistories(GameSimulation? simulation)
    {
        if (simulation is null)
            return [];
        var localPlayer = simulation.LocalPlayerIndex;
        return simulation.MoveHistories.Where(history => history.PlayerIndex == localPlayer);
    }
}
