namespace Lexaloo.Events;

/// <summary>A word was played on a wheel, or the event's puzzles have come.</summary>
public sealed class WordWheelChangedEvent : SingletonEvent<WordWheelChangedEvent>, IToldOnce;
