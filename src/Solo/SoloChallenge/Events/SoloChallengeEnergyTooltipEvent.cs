namespace Lexaloo.Solo;

/// <param name="Ftue">The first time that there are more tickets than usual.</param>
public sealed record SoloChallengeEnergyTooltipEvent(bool Ftue) : IEvent;
