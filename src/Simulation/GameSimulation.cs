namespace Lexaloo.Simulation;

/// <summary>The device's deterministic model of one game.</summary>
public sealed partial class GameSimulation;
