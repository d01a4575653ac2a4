namespace Lexaloo.Events;

/// <summary>The player goes on to the next word search at once.</summary>
public sealed class WordSearchNewPuzzleEvent : SingletonEvent<WordSearchNewPuzzleEvent>;
