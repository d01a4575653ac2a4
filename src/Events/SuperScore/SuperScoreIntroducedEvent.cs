namespace Lexaloo.Events;

/// <summary>The player sees a board with surprises for the first time.</summary>
public sealed class SuperScoreIntroducedEvent : SingletonEvent<SuperScoreIntroducedEvent>;
