namespace Lexaloo.People;

/// <summary>A number of the report, with its words.</summary>
/// <param name="StatID">As the rows name it.</param>
/// <param name="Value">The number, or the word.</param>
/// <param name="Points">Of a word; none for another number.</param>
public sealed record YourMonthInWordsStatCard(string StatID, CardSize CardSize, string Value, long? Points = null)
{
    public string? TopText { get; init; }

    public string? BottomText { get; init; }

    public string? Description { get; init; }

    /// <summary>Two small ones stand side by side.</summary>
    public (YourMonthInWordsStatCard Left, YourMonthInWordsStatCard Right)? Pair { get; init; }
}
