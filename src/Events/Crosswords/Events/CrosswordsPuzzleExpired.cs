namespace Lexaloo.Events;

/// <summary>The day of the crossword is over.</summary>
public sealed class CrosswordsPuzzleExpired : SingletonEvent<CrosswordsPuzzleExpired>;
