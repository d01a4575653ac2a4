using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>Comes in any case, also when muting or unmuting failed.</summary>
public sealed record ConversationMuteUpdatedEvent(string ConversationId) : IEvent;
