using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>A use that the back end hasn't answered yet.</summary>
/// <param name="Key">By which the back end knows it when it comes again.</param>
/// <param name="IsTaken">Whether the player has one less already.</param>
public sealed record PendingInventoryUse(string Key, UseInventoryItemParams Use, bool IsTaken);
