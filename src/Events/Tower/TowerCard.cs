namespace Lexaloo.Events;

/// <summary>One of the four cards.</summary>
/// <param name="Held">None while it is closed.</param>
/// <param name="IsChosen">By the player; the others are only shown.</param>
/// <param name="Floor">The top, safe, or any other.</param>
/// <param name="IsOpening">The player has chosen it, and nobody knows yet what it holds.</param>
public sealed record TowerCard(
    int Place,
    DedidAdozavRewardWithQuantity? Held,
    bool IsChosen,
    bool CanOpen,
    TowerFloorKind Floor = TowerFloorKind.Now,
    bool IsOpening = false
);
