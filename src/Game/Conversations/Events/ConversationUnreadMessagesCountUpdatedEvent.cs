/*
 * Tells listeners that one conversation's count of unread messages has changed.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record ConversationUnreadMessagesCountUpdatedEvent(string ConversationId) : IEvent;
