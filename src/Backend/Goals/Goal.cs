using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Something to be done some times, for keys.</summary>
/// <param name="Subtype">Of which letter, of how many points: what it means, <see cref="GoalFacts"/> says.</param>
/// <param name="InClub">What members of a club do instead.</param>
/// <param name="Otherwise">What those do who can't reach it.</param>
internal sealed record Goal(
    ChallengeGoalType Type,
    string? Subtype,
    int Target,
    int Keys,
    Goal? InClub = null,
    Goal? Otherwise = null
)
{
    /// <summary>
    /// Reads a list of goals as it is written in rows: "Points*200 PlayVowels*9 PlaySpecificLetters:S*3". Behind a | stands
    /// what it is for members of a club, behind a / for those who can't reach it.
    /// </summary>
    /// <param name="keys">One number for each goal.</param>
    /// <exception cref="FormatException">They aren't written so.</exception>
    public static IReadOnlyList<Goal> ReadAll(string text, string keys) =>
        [.. text.Split(' ').Zip(keys.Split(' '), ReadChoice)];

    private static Goal ReadChoice(string goal, string keys)
    {
        if (goal.Split('|') is [var usual, var inClub])
            return Read(usual, keys) with { InClub = Read(inClub, keys) };
        if (goal.Split('/') is [var wanted, var other])
            return Read(wanted, keys) with { Otherwise = Read(other, keys) };
        return Read(goal, keys);
    }

    private static Goal Read(string goal, string keys) =>
        goal.Split('*') is [var kind, var target]
        && Enum.TryParse<ChallengeGoalType>(kind.Split(':')[0], out var type)
        && GoalFacts.Knows(type)
            ? new Goal(
                type,
                kind.Split(':').ElementAtOrDefault(1),
                int.Parse(target, CultureInfo.InvariantCulture),
                int.Parse(keys, CultureInfo.InvariantCulture)
            )
            : throw new FormatException($"{goal} is no goal.");
}
