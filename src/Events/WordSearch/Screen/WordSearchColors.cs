namespace Lexaloo.Events;

/// <summary>The bars over found words, and their entries in the list.</summary>
internal static class WordSearchColors
{
    private static readonly Color[] All =
    [
        .. new[]
        {
            "#A9E8E1",
            "#BFDFFF",
            "#FFD0A6",
            "#F9C3E2",
            "#D9C8F5",
            "#FFE3A6",
            "#C9EFB5",
            "#F7C0B8",
            "#B9E3F2",
            "#E3D5C3",
        }.Select(static text => Color.Parse(text)),
    ];

    /// <summary>A word keeps its colour, whether hints show it or it is found.</summary>
    public static Color Of(WordSearchBoardModel board, string word) =>
        All[board.WordsToFind.FindIndex(one => WordSearchHelper.WithoutSpaces(one) == word) % All.Length];
}
