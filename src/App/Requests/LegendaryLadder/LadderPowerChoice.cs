namespace Lexaloo.App;

/// <summary>What the player takes into a game on the ladder. What he has picked once stays picked.</summary>
public sealed record LadderPowerChoice(long Game);
