using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The back end didn't agree that something was used. The player has it back.</summary>
public sealed record InventoryUseRefusedEvent(UseInventoryItemParams Use) : IEvent;
