using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The player has more or fewer tickets than before.</summary>
public sealed record EnergyUpdatedEvent(EnergyType EnergyType) : IEvent;
