/*
 * Tells listeners that the typing status in one conversation has changed.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record ConversationTypingStatusUpdatedEvent(string ConversationId) : IEvent;
