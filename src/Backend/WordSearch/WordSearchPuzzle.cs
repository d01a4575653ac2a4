namespace Lexaloo.Backend;

/// <param name="Rows">Each as long as the others.</param>
internal sealed record WordSearchPuzzle(
    string Id,
    string Category,
    IReadOnlyList<string> Words,
    IReadOnlyList<string> Rows
);
