namespace Lexaloo.Simulation;

/// <summary>A check of the simulation; false means that it met something it did not expect, and went on.</summary>
public sealed record AssertEventInfo(bool Condition, string Message);
