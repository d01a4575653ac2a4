namespace Lexaloo.Simulation.Rules;

/// <summary>The game ends when a player has no tiles left and can draw none.</summary>
public sealed class EmptyTileBagGameOverRule()
    : SimulationRule(GameRulesConstants.EmptyTileBagGameOverRule, SimulationRuleFeature.GameOver)
{
    public override bool IsGameOver(GameSimulation simulation) =>
        simulation.RemainingTileCount == 0
        && Enumerable
            .Range(0, simulation.PlayerCount)
            .Any(player => simulation.GetTileRackForPlayer(player).Tiles.Count == 0);

    public override void OnGameOver(GameSimulation simulation, bool thisRuleEndedGame)
    {
        if (thisRuleEndedGame)
            simulation.ApplyStrandedTileScoring();
    }
}
