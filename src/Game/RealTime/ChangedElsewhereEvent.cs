using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <param name="What">
/// One of the names in <see cref="HubletChangedElsewhereResponse"/>. None after the line was away: it may be any of them.
/// </param>
public sealed record ChangedElsewhereEvent(string? What) : IEvent
{
    public bool IsAbout(string what) => What is null || What == what;
}
