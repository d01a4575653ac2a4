using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <param name="What">One of the names in <see cref="HubletChangedElsewhereResponse"/>.</param>
public sealed record ChangedElsewhereEvent(string What) : IEvent;
