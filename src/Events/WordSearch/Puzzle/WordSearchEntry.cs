namespace Lexaloo.Events;

/// <summary>A word of the list that stands over the letters.</summary>
public sealed record WordSearchEntry(WordSearchBoardModel Board, string Word)
{
    public static IReadOnlyList<WordSearchEntry> AllOf(WordSearchBoardModel? board) =>
        [.. board?.WordsToFind.Select(word => new WordSearchEntry(board, word)) ?? []];
}
