using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A move of the player had to be given up.</summary>
public sealed record GameBecameOutOfSyncEvent(string ErrorSource, long GameId) : IEvent;
