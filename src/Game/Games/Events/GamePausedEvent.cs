using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The game isn't over, but can't go on, as one of the two has blocked the other.</summary>
public sealed record GamePausedEvent(long GameId) : IEvent;
