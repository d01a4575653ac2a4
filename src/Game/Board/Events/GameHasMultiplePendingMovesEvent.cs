using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A move was refused because the one before it is still on its way.</summary>
public sealed record GameHasMultiplePendingMovesEvent(string ErrorSource, long? GameId) : IEvent;
