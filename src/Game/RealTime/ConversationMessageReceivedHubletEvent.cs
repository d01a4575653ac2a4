/*
 * Carries a conversation message, read from an "ipub" line, to event subscribers.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed record ConversationMessageReceivedHubletEvent(HubletConversationResponse Message) : IEvent;
