/*
 * Brings a hublet message to PartyManager, which takes over the match in it.
 */
namespace Lexaloo.Events;

public sealed record PartyHubletEvent(PartyHubletMessage Message) : IEvent;
