/*
 * Joins the badges in a user's profile with the rows of the product database, and works out what
 * is won, what is new and what can still be won. GetBadges is the base for the rest: it keeps a
 * won badge if it has a row and a time that can be read. FetchBadgesForUser asks BadgeManager for
 * newer data, but not again within the configured interval. A BadgeWonHubletEvent fetches without
 * regard to that interval and may show a notification. The saved model holds the time of the last
 * look, against which new badges are counted.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Knows the badges that players have won, and those that the player can still win.</summary>
public sealed class BadgeCaseScreenUIManager
    : InjectableBaseWithModel<BadgeCaseScreenUIDataModel>,
        IEventSubscriber<BadgeWonHubletEvent>
{
    private readonly UserManager _users;
    private readonly BadgeManager _badges;
    private readonly ChallengesManager _challenges;
    private readonly NavigationManager _navigation;
    private readonly GameboardManager _gameboard;
    private readonly IProtoDatabase _rows;
    private readonly ConfigManager _config;
    private readonly ExvoManager _experiments;

    /// <summary>When they were fetched last, in seconds of Unix time.</summary>
    private readonly Dictionary<HqxId, long> _fetched = [];

    public BadgeCaseScreenUIManager(
        UserManager users,
        BadgeManager badges,
        ChallengesManager challenges,
        NavigationManager navigation,
        GameboardManager gameboard,
        IProtoDatabase rows,
        ConfigManager config,
        ExvoManager experiments
    )
    {
        (_users, _badges, _challenges) = (users, badges, challenges);
        (_navigation, _gameboard, _rows) = (navigation, gameboard, rows);
        (_config, _experiments) = (config, experiments);
        Init(users, badges, challenges, navigation, gameboard, config, experiments);
    }

    /// <summary>Those that the player has won since he last looked at them.</summary>
    public int UnSeenBadgesCount =>
        GetBadges(_users.CurrentUser).Count(badge => badge.AwardedAt > Model.LastShownTimeOfBadgeCaseScreen);

    /// <summary>What runs now and brings a badge that the player hasn't yet. The nearest comes first.</summary>
    public IReadOnlyList<ChallengeModel> ChallengeCarouselItems
    {
        // Built anew on every reading, so it follows changes in the challenges and in the badges
        // won.
        get
        {
            var owned = GetBadges(_users.CurrentUser).Select(static badge => badge.BadgeId).ToHashSet();
            // A challenge at 4 of 5 steps (0.8) comes before one at 1 of 2 (0.5); of two with the
            // same part, the one that ends sooner comes first. Challenges without progress are
            // dropped before GetPart sees them, as GetSteps needs a list.
            return
            [
                .. _challenges
                    .AllActiveCurrentChallenges.Where(challenge =>
                        challenge is { Badge: { } badge, Progress.Count: > 0 } && !owned.Contains(badge.BadgeId)
                    )
                    .OrderByDescending(GetPart)
                    .ThenBy(static challenge => challenge.EndedAtTimestamp),
            ];
        }
    }

    /// <summary>The latest first.</summary>
    public IReadOnlyList<BadgeCell> GetBadges(UserModel? user) =>
        [
            .. from owned in user?.Profile?.GetAllBadges() ?? []
            let row = _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>($"{BadgeCell.Prefix}{owned.Badge?.BadgeID}")
            where row is not null && TimeUtils.TryParseTimestamp(owned.AwardedAt, out _)
            let time = TimeUtils.TryParseTimestamp(owned.AwardedAt, out var parsed) ? parsed : 0
            orderby time descending
            select new BadgeCell(row, owned.Badge!.Type.Value, time),
        ];

    /// <summary>Those that the player hasn't won and can win.</summary>
    public IReadOnlyList<BadgeCell> GetBadgesToEarn()
    {
        // Compared by the row's id, "badge_12", while the carousel compares the bare number.
        var owned = GetBadges(_users.CurrentUser).Select(static badge => badge.Row.Id).ToHashSet();
        // A row with a switch is offered while its experiment is on; one without a switch is
        // offered to everybody. The cells get time 0, which makes IsOwned false, and type Invalid.
        // Sorting reads the number behind the prefix, so "badge_9" comes before "badge_10", and an
        // id with this prefix must end in a whole number or the parsing throws.
        return
        [
            .. _rows
                .GetDataByType<ProtoCoinProductDefinition>()
                .Values.Where(row =>
                    row.Id!.StartsWith(BadgeCell.Prefix, StringComparison.Ordinal)
                    && !owned.Contains(row.Id)
                    && (row.Switch is null || _experiments.IsOn(row.Switch))
                )
                .Select(static row => new BadgeCell(row, BadgeType.Invalid, 0))
                .OrderBy(static badge => badge.BadgeId),
        ];
    }

    /// <summary>Unless they came a moment ago.</summary>
    public async Task FetchBadgesForUser(UserModel user)
    {
        // Taken before the request, so the interval counts from its start and not from the answer.
        var now = TimeUtils.ServerUnix();
        var freshness = _config.CurrentConfiguration.BadgesFreshnessIntervalInSec;
        // A user without an entry reads as 0, the beginning of Unix time, and so counts as fetched
        // long ago.
        var isStale = TimeUtils.IsLongAgo(_fetched.GetValueOrDefault(user.HqxId), freshness, now);
        // The time is kept when the fetch reports success; after a failure the next call may try
        // again at once.
        if (isStale && await _badges.FetchBadgesForUser(user))
            _fetched[user.HqxId] = now;
    }

    /// <summary>The player has looked at his own.</summary>
    public void MarkBadgeScreenDialogShown()
    {
        // UnSeenBadgesCount asks for a later time than this one, so a badge won in this same
        // second no longer counts as new.
        Model.LastShownTimeOfBadgeCaseScreen = TimeUtils.ServerUnix();
        Save();
        // Sent after the new time is set, so that whoever reads the count on this event gets the
        // lowered one.
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }

    public void OnEvent(BadgeWonHubletEvent eventData)
    {
        // The fetch isn't awaited: the notification below takes its text and image from the event
        // and doesn't need the profile.
        if (_users.CurrentUser is { } self)
            _badges.FetchBadgesForUser(self).DoNotAwait(Log<BadgeCaseScreenUIManager>.Instance);
        // A season's badge is a prize, and its dialog tells of it.
        if (eventData.Badge.Type == BadgeType.SeasonPassDooberEventChallenge)
            return;
        // The title is given as a key, the message as finished text. The way back is asked for at
        // the click, so it leads to where the player is then, not to where he was when the badge
        // came.
        new PretranslatedInlineNotificationConfig
        {
            TitleLocKey = "badge_new",
            MessageText = LocMain.Text($"{BadgeCell.Prefix}{eventData.Badge.BadgeId}"),
            Icon = AssetRef.Of(eventData.Badge.ImageName),
            Rank = BannerRank.Won,
            IsOfResult = true,
            SeenAt = NavigationRoute.BadgeCase,
            ClickHandler = () =>
                _navigation.NavigateTo(
                    NavigationRoute.BadgeCase,
                    new BasicNavigationRouteParameters { BackNavigationParams = _gameboard.GetWayBack() }
                ),
        }.Show();
    }

    protected override void InitializeAfterHydrate() => Events.Add<BadgeWonHubletEvent>(this);

    /// <summary>
    /// With the times gone, the next request for any user goes out, however recent the last one
    /// was.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => _fetched.Clear();

    /// <returns>Goals, or the steps of the only one.</returns>
    public static (int Done, int All) GetSteps(ChallengeModel challenge) =>
        challenge.Progress is [var goal]
            ? (Math.Min(goal.Progress, goal.GoalValue), goal.GoalValue)
            : (challenge.Progress!.Count(static goal => goal.IsGoalComplete()), challenge.Progress!.Count);

    /// <summary>
    /// A single goal of 5 with progress 7 is capped to 5 of 5 and gives 1; three goals of which one
    /// is complete give 1 of 3, about 0.33. Without any steps the part is 0, which avoids a
    /// division by zero.
    /// </summary>
    public static float GetPart(ChallengeModel challenge) =>
        GetSteps(challenge) is var (done, all) && all > 0 ? (float)done / all : 0;
}
