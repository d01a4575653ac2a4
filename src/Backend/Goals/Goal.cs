using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Something to be done some times, for keys.</summary>
/// <param name="Subtype">Of which letter, of how many points: what it means, <see cref="GoalFacts"/> says.</param>
/// <param name="InClub">What members of a club do instead.</param>
internal sealed record Goal(ChallengeGoalType Type, string? Subtype, int Target, int Keys, Goal? InClub = null)
{
    /// <summary>
    /// Reads a list of goals as it is written in rows: "Points*200 PlayVowels*9 PlaySpecificLetters:S*3". Behind a | stands
    /// what it is for members of a club.
    /// </summary>
    /// <param name="keys">One number for each goal.</param>
    /// <exception cref="FormatException">They aren't written so.</exception>
    public static IReadOnlyList<Goal> ReadAll(string text, string keys) =>
        [
            .. text.Split(' ')
                .Zip(keys.Split(' '), static (goal, reward) =>
                    goal.Split('|') is [var usual, var inClub]
                        ? Read(usual, reward) with
                        {
                            InClub = Read(inClub, reward),
                        }
                        : Read(goal, reward)
                ),
        ];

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
