namespace Lexaloo.App;

/// <param name="Climb">The one that goes on. In another one the player would lose coins that he keeps for it.</param>
public sealed record TowerRescue(long Climb);
