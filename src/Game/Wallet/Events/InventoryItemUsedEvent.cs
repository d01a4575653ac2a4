using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The back end has agreed, and says what has come of it.</summary>
public sealed record InventoryItemUsedEvent(UseInventoryItemParams Use, UseInventoryItemResponse? Answer) : IEvent;
