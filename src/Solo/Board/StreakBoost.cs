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

    public void Give(GameboardState board) => boosts.Boost(board, solo.StreakTileBonusCount, BoostType.Streaks);
}
