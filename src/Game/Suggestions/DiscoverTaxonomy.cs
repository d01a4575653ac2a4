/*
 * Counts what players see and do with suggested opponents, as calls to Counters.Count whose
 * leading arguments name the place and the action. Three tables turn a SourceType into the text
 * that is counted, and a source absent from a table is dropped, sent as null or replaced by
 * "default", depending on the caller. The two clicks on a cell share TrackCellClick, while the
 * other methods count directly. Nothing here is kept between calls, so callers decide when
 * something counts as seen or clicked.
 */
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class DiscoverTaxonomy
{
    /// <summary>
    /// Limits the codes, not the candidates looked at: those without a code are dropped before the
    /// limit applies.
    /// </summary>
    private const int MostInList = 10;

    /// <summary>
    /// Short codes, joined with commas by TrackFetchNewListOfCandidates. ActiveFriends has a family
    /// and a genus below but no code here, so such candidates leave no trace in that list.
    /// </summary>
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

    /// <summary>
    /// Covers fewer sources than Genera. For the rest, such as Rival, the lookup gives null and the
    /// counter goes out without a family.
    /// </summary>
    private static readonly Dictionary<SourceType, string> Families = new()
    {
        [SourceType.ActiveFriends] = "actively_playing",
        [SourceType.NewFriends] = "new",
        [SourceType.PlayingNow] = "playing_now",
        [SourceType.ReactFriends] = "react",
        [SourceType.Secondary] = "secondary",
    };

    /// <summary>
    /// Holds each source that either table above holds. TrackCellClick sends "default" for a source
    /// that is missing here.
    /// </summary>
    private static readonly Dictionary<SourceType, string> Genera = new()
    {
        [SourceType.ActiveFriends] = "active_friend",
        [SourceType.NewFriends] = "new_to_lexa",
        [SourceType.PlayingNow] = "online_now",
        [SourceType.PlaysBackQuickly] = "plays_quickly",
        [SourceType.ReactFriends] = "friend",
        [SourceType.Secondary] = "mutual_friend",
        [SourceType.AcceptsChallenges] = "accepts_challenges",
        [SourceType.Advanced] = "advanced",
        [SourceType.Beginner] = "beginner",
        [SourceType.GreatMatch] = "great_match",
        [SourceType.Intermediate] = "intermediate",
        [SourceType.PickMyMatch] = "pick_my_match",
        [SourceType.Rival] = "rival",
        [SourceType.SimilarSkill] = "similar_skill",
        [SourceType.SimilarVocabulary] = "similar_vocabulary",
    };

    /// <summary>
    /// GetValueOrDefault gives null for a source without a code, and OfType removes it. Order and
    /// repeats stay: Rival, ActiveFriends, Beginner, Rival becomes "ri,be,ri". An empty list is
    /// counted too, just without codes.
    /// </summary>
    public static void TrackFetchNewListOfCandidates(IEnumerable<UserResponse> candidates) =>
        Counters.Count(
            "flows",
            "discover",
            "gameslist",
            "view",
            string.Join(
                ',',
                candidates
                    .Select(static user => Abbreviations.GetValueOrDefault(user.SourceSet.Value))
                    .OfType<string>()
                    .Take(MostInList)
            )
        );

    /// <summary>The player sees them for the first time.</summary>
    /// <param name="screen">On which he is.</param>
    public static void TrackDiscoverCandidates(int count, string screen) =>
        Counters.Count("flows", "discover", screen, "view", "lower", value: count);

    public static void TrackRefreshGameList() => Counters.Count("flows", "discover", "gameslist", "refresh");

    /// <summary>Counted besides in the second layout.</summary>
    /// <param name="section">Where the cards stand in the list, from 1 on.</param>
    public static void TrackIraDiscoverCardClicked(SourceType card, int place, int section) =>
        Counters.Count(
            "flows",
            "discover",
            "gameslist",
            "clicked",
            card.ToString(),
            value: place,
            attribute: $"{section}"
        );

    /// <summary>
    /// The screen is the third argument, as in TrackDiscoverCandidates, so swipes and views of one
    /// screen match up only if callers pass the same text for it.
    /// </summary>
    public static void TrackDiscoverSwiped(string screen) => Counters.Count("flows", "discover", screen, "swiped");

    /// <param name="place">Of the card among the others.</param>
    public static void TrackDiscoverCellCtaClicked(UserModel opponent, int place, string screen) =>
        TrackCellClick(opponent, place, screen, "cta_button_click");

    /// <inheritdoc cref="TrackDiscoverCellCtaClicked"/>
    public static void TrackDiscoverCellPhotoClicked(UserModel opponent, int place, string screen) =>
        TrackCellClick(opponent, place, screen, "profile_photo_click");

    /// <summary>
    /// The value is the opponent's id and the place goes into the attribute, whereas
    /// TrackIraDiscoverCardClicked has the place as its value. A Secondary opponent is sent as
    /// "secondary" and "mutual_friend", a Rival as null and "rival".
    /// </summary>
    private static void TrackCellClick(UserModel opponent, int place, string screen, string what) =>
        Counters.Count(
            "flows",
            "discover",
            screen,
            what,
            Families.GetValueOrDefault(opponent.SourceSet.Value),
            Genera.GetValueOrDefault(opponent.SourceSet.Value, "default"),
            value: opponent.HqxId.Value,
            attribute: $"{place}"
        );

    /// <summary>
    /// Counted under "deeplink", with "discover" only as the last argument, so it isn't found among
    /// the counters that begin with "flows" and "discover".
    /// </summary>
    public static void TrackInviteCardClicked() =>
        Counters.Count("flows", "deeplink", "dynamicLink", "invite_code", "discover");

    /// <param name="action">"create_game", also for one that was passed over, or "full_profile_click".</param>
    public static void TrackMiniProfile(UserModel user, string triggerSource, string action) =>
        Counters.Count(
            "flows",
            triggerSource,
            "mini_profile",
            action,
            Families.GetValueOrDefault(user.SourceSet.Value),
            value: user.HqxId.Value
        );

    /// <summary>
    /// Joins the sources of all cards in their order, without the limit or the short codes of
    /// TrackFetchNewListOfCandidates. Two lists with the same cards in another order therefore give
    /// different texts.
    /// </summary>
    public static void TrackDiscoverCarouselInitiallyViewed(IEnumerable<DiscoverCandidate> cards) =>
        Counters.Count(
            "flows",
            "discover",
            "gameslist",
            "viewed",
            genus: string.Join('_', cards.Select(static card => card.SourceSet))
        );

    /// <summary>
    /// Expects whether meeting others is on, the opposite sense of HasOptedOut in
    /// DiscoverOptOutUpdatedEvent.
    /// </summary>
    public static void TrackPlaySomeoneNewSetting(bool isEnabled) =>
        Counters.Count("settings", "play_someone_new", isEnabled ? "1" : "0");
}
