using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A game has ended, and the player doesn't know it yet.</summary>
public sealed record EOGEvent(long GameId) : IEvent;
