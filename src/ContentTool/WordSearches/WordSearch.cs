namespace Lexaloo.ContentTool;

/// <summary>A grid of letters in which words hide, as the back end reads it.</summary>
/// <param name="Id">The same for the same words.</param>
internal sealed record WordSearch(string Id, string Category, IReadOnlyList<string> Words, IReadOnlyList<string> Rows);
