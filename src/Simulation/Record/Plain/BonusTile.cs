namespace Lexaloo.Simulation.Record.Plain;

/// <param name="MaxTurnsBoosted">Read of a fire tile alone.</param>
public sealed record BonusTile(int BoostedPoints, int MaxTurnsBoosted = 0) : IFireTileConfiguration;
