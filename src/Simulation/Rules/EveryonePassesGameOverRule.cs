namespace Lexaloo.Simulation.Rules;

/// <summary>The game ends when nobody plays any more; a game without a single point goes on.</summary>
public sealed class EveryonePassesGameOverRule()
    : SimulationRule(GameRulesConstants.EveryonePassesGameOverRule, SimulationRuleFeature.GameOver)
{
    public override bool IsGameOver(GameSimulation simulation) =>
        simulation.Game.GameData is not { UsedDesperateBuy: true }
        && simulation.NonScoringMoveCount > simulation.PlayerCount
        && Enumerable.Range(0, simulation.PlayerCount).Any(player => simulation.GetScoreForPlayer(player) > 0);

    public override void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame)
    {
        if (thisRuleEndedGame)
            simulation.ApplyStrandedTileScoring();
    }
}
