namespace Lexaloo.Backend;

/// <summary>
/// A player is about to use one of a product. Who keeps it elsewhere than in the inventory takes it there and says so, or
/// refuses.
/// </summary>
public sealed record ItemTaken(string Product)
{
    public bool IsKept { get; set; }
}
