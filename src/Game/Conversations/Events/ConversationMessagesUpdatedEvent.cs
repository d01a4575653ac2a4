using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>Messages came, or one that the player wrote has changed its state.</summary>
public sealed record ConversationMessagesUpdatedEvent(string ConversationId) : IEvent;
