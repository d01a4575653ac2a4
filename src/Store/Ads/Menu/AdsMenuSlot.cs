namespace Lexaloo.Store;

/// <summary>A slot of the menu, and what one can do with it.</summary>
/// <param name="Show">Loads it first if need be.</param>
/// <param name="Drop">Throws away what has loaded, or is shown.</param>
public sealed record AdsMenuSlot(string Name, Action Load, Action Show, Action Drop);
