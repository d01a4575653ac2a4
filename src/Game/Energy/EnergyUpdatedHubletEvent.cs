/*
 * Carries pushed ticket counts from the topic to EnergyManager.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed record EnergyUpdatedHubletEvent(EnergyFetchEnergyResponse Response) : IEvent;
