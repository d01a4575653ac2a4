namespace Lexaloo.Wire;

/// <summary>Asks for other words that are as rare as one.</summary>
public sealed record DictionaryWordRarityRequest(string Word, string? Locale = null, string? Leaderboard = null);
