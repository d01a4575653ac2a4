using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>Something was played in the game on the board.</summary>
public sealed record SimulationChangedEvent(GameSimulation Simulation, SimulationUpdateReason SimulationUpdateReason)
    : IEvent;
