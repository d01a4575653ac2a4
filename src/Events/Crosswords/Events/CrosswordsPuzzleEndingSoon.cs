namespace Lexaloo.Events;

/// <summary>The crossword ends within hours.</summary>
public sealed class CrosswordsPuzzleEndingSoon : SingletonEvent<CrosswordsPuzzleEndingSoon>;
