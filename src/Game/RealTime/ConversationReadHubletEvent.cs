/*
 * Carries the HubletConversationReadResponse to whoever subscribes on the event bus.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed record ConversationReadHubletEvent(HubletConversationReadResponse Read) : IEvent;
