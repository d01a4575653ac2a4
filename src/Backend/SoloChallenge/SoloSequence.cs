using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A theme that runs for some time.</summary>
/// <param name="Id">Of its challenge.</param>
/// <param name="Ladders">The ids of theirs.</param>
internal sealed record SoloSequence(
    SoloTheme Theme,
    DateTimeOffset Start,
    DateTimeOffset End,
    int Id,
    IReadOnlyList<int> Ladders
)
{
    /// <summary>Whoever beats all opponents of a long one wins a badge.</summary>
    public bool HasBadge => !Theme.IsFlash;

    /// <summary>That can be won.</summary>
    public int Stars => Ladders.Count * SoloTheme.LadderLength * SoloOpponent.MostStars;

    /// <returns>The place of a goal among all of the sequence; none when it isn't there.</returns>
    public int? FindGoal(int? ladder, int? goal) =>
        Ladders.ToList().IndexOf(ladder ?? 0) is >= 0 and var place && goal is >= 0 and < SoloTheme.LadderLength
            ? place * SoloTheme.LadderLength + goal
            : null;
}
