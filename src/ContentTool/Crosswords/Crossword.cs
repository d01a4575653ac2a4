namespace Lexaloo.ContentTool;

/// <summary>A small crossword, as the back end reads it.</summary>
/// <param name="Cells">Line by line; a dot is a black square.</param>
/// <param name="Across">The clues, in the order in which their words begin.</param>
/// <param name="Down">The same.</param>
internal sealed record Crossword(string Cells, IReadOnlyList<string> Across, IReadOnlyList<string> Down);
