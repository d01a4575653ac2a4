namespace Lexaloo.Goals;

/// <summary>The drawer above the games is to open.</summary>
/// <param name="IsAuto">By itself, and not by the player's finger.</param>
public sealed record OpenDrawer(bool IsAuto) : IEvent;
