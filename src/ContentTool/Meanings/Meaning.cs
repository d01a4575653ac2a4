namespace Lexaloo.ContentTool;

/// <summary>What a word means as one part of speech.</summary>
/// <param name="Head">The word as a lexicon has it: "goose" for "geese".</param>
public sealed record Meaning(string Part, string Head, string[] Senses);
