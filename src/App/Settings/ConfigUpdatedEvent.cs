using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <summary>The back end's document has come.</summary>
public sealed record ConfigUpdatedEvent(ConfigModel Configuration) : IEvent;
