namespace Lexaloo.Simulation.Rules;

/// <summary>The game ends when nobody plays any more; a game without a single point goes on.</summary>
public sealed class EveryonePassesGameOverRule()
    : SimulationRule(GameRulesConstants.EveryonePassesGameOverRule, SimulationRuleFeature.GameOver)
{
    public override bool IsGameOver(GameSimulation simulation) =>
        IsGameOver(simulation, simulation.NonScoringMoveCount);

    /// <param name="moves">Passes and swaps in a row.</param>
    public static bool IsGameOver(GameSimulation simulation, int moves) =>
        simulation.Game.GameData is not { UsedDesperateBuy: true }
        && moves > simulation.PlayerCount
        && Enumerable.Range(0, simulation.PlayerCount).Any(player => simulation.GetScoreForPlayer(player) > 0);

    public override void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame)
    {
        if (thisRuleEndedGame)
            simulation.ApplyStrandedTileScoring();
    }
}
