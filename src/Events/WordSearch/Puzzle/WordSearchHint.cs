namespace Lexaloo.Events;

/// <summary>The letters of a word that hints have shown.</summary>
public sealed record WordSearchHint(string Word, List<int> Indices);
