using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has just got what waited for him.</summary>
public sealed record ItemClaimed(HqxId Player, ClaimableInventoryItemData Data);
