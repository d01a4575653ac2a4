/*
 * Carries the resigned game to the subscribers of the event bus.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

public sealed record GameResigned(IGameModel Game) : IEvent;
