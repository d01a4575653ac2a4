using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class DiscoverTaxonomy
{
    private const int MostInList = 10;

    private static readonly Dictionary<SourceType, string> Abbreviations = new()
    {
        [SourceType.AcceptsChallenges] = "ac",
        [SourceType.Advanced] = "ad",
        [SourceType.Beginner] = "be",
        [SourceType.GreatMatch] = "gm",
        [SourceType.Intermediate] = "in",
        [SourceType.NewFriends] = "nw",
        [SourceType.PickMyMatch] = "pm",
        [SourceType.PlayingNow] = "on",
        [SourceType.PlaysBackQuickly] = "pb",
        [SourceType.ReactFriends] = "fr",
        [SourceType.Rival] = "ri",
        [SourceType.Secondary] = "ff",
        [SourceType.SimilarSkill] = "ss",
        [SourceType.SimilarVocabulary] = "sv",
    };

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackFetchNewListOfCandidates(IEnumerable<UserResponse> candidates) =>
        Analytics?.LogCounterEvent(
            "flows",
            kingdom: "discover",
            phylum: "gameslist",
            clazz: "view",
            family: string.Join(
                ',',
                candidates
                    .Select(static user => Abbreviations.GetValueOrDefault(user.SourceSet.Value))
                    .OfType<string>()
                    .Take(MostInList)
            )
        );

    public static void TrackPlaySomeoneNewSetting(bool isEnabled) =>
        Analytics?.LogCounterEvent("settings", kingdom: "play_someone_new", phylum: isEnabled ? "1" : "0");
}
