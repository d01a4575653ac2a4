/*
 * Draws with the simulation's next random value, taken modulo the tiles left.
 */
namespace Lexaloo.Simulation.Rules;

public sealed class RandomTileBagRule()
    : SimulationRule(GameRulesConstants.RandomTileBagRule, SimulationRuleFeature.TileBag)
{
    /// <summary>
    /// With 7 tiles left, a value of 23 gives index 2. The bag must not be empty, since a modulus
    /// of 0 throws.
    /// </summary>
    public override int GetIndexOfNextTileToDraw(GameSimulation simulation) =>
        (int)(simulation.NextRandomValue() % (uint)simulation.RemainingTileCount);
}
