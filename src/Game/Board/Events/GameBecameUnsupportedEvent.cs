using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>This version can't play the game.</summary>
public sealed class GameBecameUnsupportedEvent : IEvent;
