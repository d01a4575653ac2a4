using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

/// <summary>Whoever has won some games in a row begins the next with better tiles.</summary>
public sealed class StreakBoost(SoloChallengeManager solo, TileBoostManager boosts)
{
    /// <summary>The player's first turn begins, and nothing has happened in it.</summary>
    public static bool IsDue(GameSimulation simulation) =>
        simulation is { LastTurnIndex: 0, IsLocalPlayersTurn: true, Game: GameModel game }
        && simulation.LastMoveHistory is { MoveType: var last }
        && !MoveUtils.IsPartialMove(last)
        && game.GameData.SoloChallengeExtraData?.SoloStreakBonus == true;

    /// <summary>The better tiles that were neither given back nor kept. Played ones no longer know that they were.</summary>
    public static int CountPlayed(GameSimulation simulation)
    {
        var tiles = new HashSet<int>();
        foreach (var move in simulation.MoveHistories)
        {
            tiles.ExceptWith(move.SwappedPieces.Select(static tile => tile.TileBagIndex));
            if (move.MoveType == MoveType.TileBoostStreaks)
                tiles.UnionWith(move.BoostedPieces.Select(static tile => tile.TileBagIndex));
        }
        tiles.ExceptWith(simulation.GetLocalPlayerTileRack().Tiles.Select(static tile => tile.TileBagIndex));
        return tiles.Count;
    }

    public void Give(GameboardState board)
    {
        var sequence = solo.GetSoloChallengeSequenceForGame(board.Simulation.Game as GameModel);
        boosts.Boost(board, solo.GetStreakEffect(sequence).BonusTiles, BoostType.Streaks);
    }
}
