using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The back end has another message for the player, or one less.</summary>
public sealed class InboxChangedHubletEvent : IEvent;
