/*
 * Works as a move filter: one blocked square among a move's TileMoves is enough for
 * ErrorBadLocation. The square's type is asked of the simulation at each check, so the rule keeps
 * no list of its own.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>No tile may lie on a blocked square.</summary>
public sealed class CustomBoardBlockerRule()
    : SimulationRule(GameRulesConstants.CustomBoardBlockerRule, SimulationRuleFeature.MoveFilter)
{
    public override PossibleMoveFilter.Result IsPossibleMove(
        GameSimulation simulation,
        PossibleMove move,
        LocLanguage locLanguage
    ) =>
        move.TileMoves.Any(tile =>
            simulation.GetBonusTileTypeAtCoord(tile.Coord) == BoardBonusTileType.BoardBonusTileBlocker
        )
            ? PossibleMoveFilter.Result.ErrorBadLocation
            : PossibleMoveFilter.Result.Valid;
}
