namespace Lexaloo.Events;

/// <summary>The crossword is solved.</summary>
public sealed class CrosswordsPuzzleComplete : SingletonEvent<CrosswordsPuzzleComplete>;
