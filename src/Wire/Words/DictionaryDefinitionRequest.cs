namespace Lexaloo.Wire;

/// <summary>Asks for the meanings of a word.</summary>
/// <param name="Leaderboard">Which players come with them.</param>
public sealed record DictionaryDefinitionRequest(string Word, string? Locale = null, string? Leaderboard = null);
