using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <summary>Something is to change at the back end, and whoever has set it off waits for the answer.</summary>
public sealed record ChangeUnderWayEvent(Task Answer) : IEvent;
