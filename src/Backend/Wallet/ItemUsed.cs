using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has used something. Features do what it is for, or refuse, and it isn't used.</summary>
public sealed record ItemUsed(UseInventoryItemParams Use, UseInventoryItemResponse Answer);
