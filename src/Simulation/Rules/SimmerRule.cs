using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Rules;

/// <summary>The local player's tiles gain points with each turn that they stay in the rack.</summary>
public sealed class SimmerRule(IAbilityRuleData data)
    : SimulationRule(GameRulesConstants.SimmerRule, SimulationRuleFeature.ModifyTileRackPostMove)
{
    public IAbilityRuleData Data { get; } = data;

    public void ApplySimmer(
        GameSimulation simulation,
        GameboardTile tile,
        IReadOnlyList<SimmerRule> simmerRules,
        int simmerPointSum
    )
    {
        if (tile.SimmerCount < CountTurnsInRack(simulation, tile) * simmerRules.Count)
            tile.AddSimmerAbilityPoints(Data.Points, simmerPointSum);
    }

    // The local player's turns with the tile in the rack, from the first one on by which both players have moved.
    private static int CountTurnsInRack(GameSimulation simulation, GameboardTile tile)
    {
        var localPlayer = simulation.LocalPlayerIndex;
        var opponent = simulation.OpponentIndex;
        var hasLocalPlayerMoved = false;
        var hasOpponentMoved = false;
        var turns = 0;
        foreach (var history in simulation.MoveHistories)
        {
            if (history.MoveType is not (MoveType.Play or MoveType.Pass or MoveType.Swap))
                continue;
            if (!history.LocalPlayerTileRack.Any(other => other.TileBagIndex == tile.TileBagIndex))
                continue;
            hasLocalPlayerMoved |= history.PlayerIndex == localPlayer;
            hasOpponentMoved |= history.PlayerIndex == opponent;
            if (hasLocalPlayerMoved && hasOpponentMoved && history.PlayerIndex == localPlayer)
                turns++;
        }
        return turns;
    }
}
