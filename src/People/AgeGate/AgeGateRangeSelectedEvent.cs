/*
 * Carries the chosen age range to the subscribers of this event.
 */
namespace Lexaloo.People;

public sealed record AgeGateRangeSelectedEvent(AgeRange SelectedRange) : IEvent;
