using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Something that the back end holds for the player until he claims it.</summary>
public sealed record ClaimableItemModel(long Id, ClaimableInventoryItemData Data);
