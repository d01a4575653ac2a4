using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>An opponent has moved, and the player doesn't know it yet.</summary>
public sealed record YourMoveEvent(long GameId) : IEvent;
