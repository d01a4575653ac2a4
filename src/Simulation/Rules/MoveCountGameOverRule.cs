using System.Globalization;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>
/// The game ends after a number of moves. While a delay is set, a losing player's game waits there for extra moves.
/// </summary>
public sealed class MoveCountGameOverRule(IMoveCountGameOverRuleData data)
    : SimulationRule(
        GameRulesConstants.MoveCountGameOverRule,
        SimulationRuleFeature.Metadata | SimulationRuleFeature.GameOver
    )
{
    public IMoveCountGameOverRuleData Data { get; } = data;

    /// <summary>The moves that both players have left together.</summary>
    public int GetRemainingMoveCount(GameSimulation simulation)
    {
        var played = simulation.MoveHistories.Count(history => !MoveUtils.IsPartialMove(history.MoveType));
        return (int)Math.Clamp((Data.MoveCount ?? 0) - played, 0, int.MaxValue);
    }

    public override void CollectSimulationMetadata(GameSimulation simulation, Dictionary<string, string> metadata)
    {
        var ofLocalPlayer =
            ((long)GetRemainingMoveCount(simulation) + simulation.LocalPlayerIndex) / simulation.PlayerCount;
        metadata[GameRulesConstants.MetadataRemainingMoves] = ofLocalPlayer.ToString(CultureInfo.InvariantCulture);
    }

    public override bool IsGameOver(GameSimulation simulation) =>
        GetRemainingMoveCount(simulation) < 1 && (Data.GameOverDelay < 1 || IsLocalPlayerWinning(simulation));

    public override void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame) { }

    private static bool IsLocalPlayerWinning(GameSimulation simulation) =>
        simulation.FindWinningCriteria() is { } rule
            ? rule.IsLocalPlayerWinner(simulation)
            // Whoever plays alone is ahead of the empty seat.
            : simulation.LocalPlayerScore > (simulation.PlayerCount > 1 ? simulation.OpponentScore : 0);
}
