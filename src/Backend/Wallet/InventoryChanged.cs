namespace Lexaloo.Backend;

/// <summary>A player has more or fewer of a product.</summary>
/// <param name="Count">Below 0 for what was taken.</param>
public sealed record InventoryChanged(HqxId Player, string Product, int Count, string Source);
