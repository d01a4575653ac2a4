namespace Lexaloo.Board;

/// <summary>How common a word is beside others.</summary>
/// <param name="Value">From 0 to 1, for what everybody knows.</param>
/// <param name="IsHighlighted">It is the word that the dictionary shows.</param>
public sealed record DictionaryRarityModel(string Word, float Value, bool IsHighlighted);
