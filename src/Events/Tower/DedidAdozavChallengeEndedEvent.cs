namespace Lexaloo.Events;

/// <summary>The tower closes, and the back end does so a minute later.</summary>
public sealed class DedidAdozavChallengeEndedEvent : SingletonEvent<DedidAdozavChallengeEndedEvent>;
