/*
 * Joins the rules into one filter for the move search. They are asked in list order and the first
 * result other than Valid is returned, so the order decides which error is reported. An empty list
 * lets every move through.
 */
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Rules;

/// <summary>Lets a found move through when every rule does.</summary>
public sealed class SimulationMoveFilter(IReadOnlyList<SimulationRule> gameRules) : PossibleMoveFilter
{
    public override Result IsPossibleMove(GameSimulation simulation, PossibleMove move, LocLanguage locLanguage)
    {
        // IsRelevant is not asked here, so the list must already hold just the move filters of the
        // current turn.
        foreach (var rule in gameRules)
            if (rule.IsPossibleMove(simulation, move, locLanguage) is var result and not Result.Valid)
                return result;
        return Result.Valid;
    }
}
