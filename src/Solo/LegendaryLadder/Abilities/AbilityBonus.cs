using Lexaloo.Simulation.Rules;

namespace Lexaloo.Solo;

/// <summary>What an ability has changed of a move's points.</summary>
/// <param name="Points">Below 0 if it took some.</param>
/// <param name="Ability">None for a rule that no ability has brought.</param>
public sealed record AbilityBonus(SimulationRule Rule, int Points, LegendaryLadderAbility? Ability);
