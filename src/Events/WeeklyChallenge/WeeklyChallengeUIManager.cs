using Lexaloo.Common.Observables;
using Lexaloo.Goals;

namespace Lexaloo.Events;

/// <summary>Tells how far the player is in the weekly challenge, and which friends have done it.</summary>
public sealed class WeeklyChallengeUIManager
    : InjectableBase,
        IPopupSource,
        IGamesListFeature,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    /// <summary>A banner tells when one is passed.</summary>
    private static readonly float[] Thresholds = [0.25f, 0.5f, 0.75f];

    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly ChallengesManager _challenges;
    private readonly UserManager _users;
    private readonly RewardsPassManager _pass;
    private readonly PersonalGoalsListManager _goals;
    private readonly MysteryBoxManager _boxes;
    private readonly AppInfo _app;

    /// <summary>Of which challenge the player was told, and how many thresholds that has left behind.</summary>
    private (int? Challenge, int Thresholds) _told;

    private bool _wasListed;

    public WeeklyChallengeUIManager(
        ExvoManager experiments,
        EconomyManager economy,
        ChallengesManager challenges,
        UserManager users,
        RewardsPassManager pass,
        PersonalGoalsListManager goals,
        MysteryBoxManager boxes,
        AppInfo app
    )
    {
        (_experiments, _economy, _challenges) = (experiments, economy, challenges);
        (_users, _pass, _goals, _boxes, _app) = (users, pass, goals, boxes, app);
        Init(experiments, economy, challenges, users, pass, goals, boxes);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            new("DailyGoals", ShouldShowRewardsDrawer, static () =>
                GameEventBus.Instance.Dispatch(new OpenDrawer(IsAuto: true))
            )
            {
                Patience = TimeSpan.FromSeconds(10),
            },
        ];

    public GamesListSectionType SectionType => GamesListSectionType.WeeklyChallenge;

    public IReadOnlyList<object> Items => IsShown && Challenge is not null ? [SectionType] : [];

    /// <summary>The one that waits for who has completed this challenge, or an earlier one.</summary>
    public MysteryBoxModel? UnclaimedMysteryBox =>
        GetWeeklyChallengeReward() is { } reward
            ? _boxes.GetUnclaimedMysteryBoxes(packageIds: [reward.PackageIdentifier]).FirstOrDefault()
            : null;

    /// <summary>For who completes it.</summary>
    public Badge? Badge => Challenge?.Badge ?? Challenge?.Rewards?.Badges?.FirstOrDefault();

    /// <summary>The goals list and the season take its place.</summary>
    private bool IsShown => !_challenges.WeeklyChallengeOptedOut && !_goals.IsEnabled && !_pass.IsEnabled;

    private ChallengeModel? Challenge => _challenges.CurrentWeeklyChallenge;

    /// <summary>In capitals if the back end has given the challenge a name of its own.</summary>
    public string GetWeeklyChallengeCellTitle() =>
        _users.CurrentUser is { Locale.Value: var locale }
        && Challenge is { ChallengeConfigData: not null } challenge
        && challenge.GetChallengeConfigData<WeeklyChallengeTitleData>()?.GetTexts(locale) is { } texts
        && texts.WeeklyChallengeWidgetV2?.HeaderText is { Length: > 0 } title
            ? title.ToUpperInvariant()
            : LocMain.Text("weekly_challenge_widget_header_text");

    public PackageModel? GetWeeklyChallengeReward() =>
        _economy.GetPackageModel(
            _experiments
                .GetOptimization(ExvoOptimizations.EconomySources)
                ?.GetJSONVariable<WeeklyPackageData>("source_wc_complete_package")
                ?.Id
        );

    /// <summary>Friends who have the badge already.</summary>
    public IReadOnlyList<UserModel> GetFriendsWhoHaveDoneIt() =>
        Badge is { } badge ? [.. _users.Friends.Where(friend => Has(friend.Profile, badge))] : [];

    public bool IsCurrentChallengeComplete() =>
        Challenge?.IsCompleted.Value == true || Badge is { } badge && Has(_users.CurrentUserProfile.Value, badge);

    /// <summary>Only the first edition has the drawer. The day's goals may come later than the player.</summary>
    public async Task<bool> ShouldShowRewardsDrawer()
    {
        if (_app.Sku != LexaSKU.Lexa1 || _goals.IsEnabled)
            return false;
        await _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync();
        return _challenges.CurrentDailyGoalChallenge is not null;
    }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (_wasListed != Items.Count > 0)
        {
            _wasListed = !_wasListed;
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        }
        if (!IsShown || Challenge is not { IsCompleted.Value: false, Progress: [var goal, ..] } challenge)
            return;
        var progress = goal.PercentComplete;
        var told = _told.Challenge == challenge.Id ? _told.Thresholds : 0;
        if (told == Thresholds.Length || progress <= Thresholds[told])
            return;
        _told = (challenge.Id, Thresholds.Count(threshold => threshold <= progress));
        ShowProgressInline(progress);
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(this);
        return Task.CompletedTask;
    }

    protected override void DoLogout() => (_told, _wasListed) = (default, false);

    private static bool Has(ProfileModel? profile, Badge badge) =>
        profile?.BadgeUserData?.ContainsKey(badge.BadgeId) == true;

    private void ShowProgressInline(float progress)
    {
        if (Badge is { } badge)
            new StandardInlineNotificationConfig
            {
                TitleLocKey = "weekly_challenge_inline_notification_title",
                MessageLocKey = "weekly_challenge_inline_notification_subtitle",
                MessageReplacements = new Dictionary<string, object?>
                {
                    ["percentComplete"] = StringFormatUtility.FormatPercent(progress),
                },
                Icon = AssetRef.Of(badge.ImageName),
            }.Show();
    }
}
