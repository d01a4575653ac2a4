/*
 * Keeps a maker for each challenge type that needs its own class; ChallengeMapConverter calls Make
 * before it fills a stored challenge.
 */
using System.Collections.Concurrent;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Which class the challenges of a type need. Each feature adds its own; all others are plain ones.</summary>
public static class ChallengeModels
{
    private static readonly ConcurrentDictionary<ChallengeType, Func<ChallengeModel>> Makers = new(
        new ChallengeType[]
        {
            ChallengeType.PersonalDailyGoal,
            ChallengeType.PersonalDooberEvent,
            ChallengeType.PersonalExtendedWeeklyChallenge,
            ChallengeType.PersonalSeasonalChallenge,
            ChallengeType.PersonalSoloChallenge,
            ChallengeType.PersonalWeekendChallenge,
            ChallengeType.PersonalWeeklyChallenge,
            ChallengeType.PersonalPremiumDailyGoal,
        }.Select(static type => KeyValuePair.Create<ChallengeType, Func<ChallengeModel>>(type, MakePersonal))
    );

    /// <summary>
    /// Runs each maker once to learn its class, so makers should do nothing but construct. A class
    /// comes once for each type that uses it.
    /// </summary>
    public static IEnumerable<Type> Classes => Makers.Values.Select(static make => make().GetType());

    /// <summary>
    /// Replaces an earlier maker of the type. Challenges made before keep their class, so it
    /// belongs before they are read.
    /// </summary>
    public static void Add(ChallengeType type, Func<ChallengeModel> make) => Makers[type] = make;

    internal static ChallengeModel Make(ChallengeType type) =>
        Makers.TryGetValue(type, out var make) ? make() : new ChallengeModel();

    private static PersonalChallengeModel MakePersonal() => new();
}
