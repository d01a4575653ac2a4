namespace Lexaloo.Goals;

/// <summary>A letter of a word to spell, and whether the player has laid it.</summary>
public readonly record struct LetterDescription(char Letter, bool IsComplete);
