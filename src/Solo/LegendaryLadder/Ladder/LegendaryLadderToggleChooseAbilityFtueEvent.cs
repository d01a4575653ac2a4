namespace Lexaloo.Solo;

/// <summary>The first opponent's cell says that a power comes before each game, or has said it.</summary>
public sealed record LegendaryLadderToggleChooseAbilityFtueEvent(bool ShowFtue) : IEvent;
