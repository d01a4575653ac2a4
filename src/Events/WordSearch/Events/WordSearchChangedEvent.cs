namespace Lexaloo.Events;

/// <summary>A word was found, a hint came, or another puzzle.</summary>
public sealed class WordSearchChangedEvent : SingletonEvent<WordSearchChangedEvent>;
