using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player has just got what waited for him.</summary>
/// <param name="Time">To which it belongs. What had a deadline is given after that too, but counts for the time before.</param>
public sealed record ItemClaimed(HqxId Player, ClaimableInventoryItemData Data, DateTimeOffset Time);
