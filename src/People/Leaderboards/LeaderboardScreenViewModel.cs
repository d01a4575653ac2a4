/*
 * Feeds the standings tab with a table of places or, where there is none, a notice; while loading
 * it has neither. Data events, the selected metric, the connection and the flag data lead to
 * Follow, which lets Show copy the state of LeaderboardsUIManager and then sets the tab's badge if
 * the player is elsewhere. Show can put off the change to a new week until the last one's result
 * is told. Arriving on the screen fetches, shows and then calls Welcome for the dialogs; leaving
 * it stores the rank that later badges are compared with.
 */
using System.Collections;
using Lexaloo.Simulation;

namespace Lexaloo.People;

/// <summary>The panel of the home screen with the week's tables.</summary>
public sealed class LeaderboardScreenViewModel
    : ScreenViewModel,
        IEventSubscriber<LeaderboardDataUpdatedEvent>,
        IEventSubscriber<LeaderboardExpiredEvent>
{
    /// <summary>
    /// Runs Follow when one of the watched values changes. It also marks that the subscriptions
    /// have been made.
    /// </summary>
    private DataFlowAction? _selection;
    private LeaderboardNotice? _notice;
    /// <summary>
    /// Waits to replace the old table; Show stops it before it decides anew, so that no two wait at
    /// once.
    /// </summary>
    private Routine? _newWeek;

    public IReadOnlyList<LeaderboardMetric> MetricProvider { get; private set; } = [];

    public bool ShouldShowMetricSelect =>
        MetricProvider.Count > 1
        && Status is not (RewardedLeaderboardsStatus.OptedOut or RewardedLeaderboardsStatus.Locked);

    /// <summary>
    /// The status as shown. It lags behind Boards.Status while Show holds the old table.
    /// </summary>
    public RewardedLeaderboardsStatus Status { get; private set; }

    /// <summary>That of a week that has just ended stays until the player is told how.</summary>
    public bool IsTable => IsRunning || Status == RewardedLeaderboardsStatus.EndOfWeek;

    public bool IsRunning => Status == RewardedLeaderboardsStatus.Unlocked;

    /// <summary>Among friends there is nothing to win, nor to explain.</summary>
    public bool IsForEverybody => Boards.SelectedMetric.Value == LeaderboardMetric.Global;

    /// <summary>The table has a column for what the places win.</summary>
    public bool ShouldShowRewards => Manager.ShouldShowRewards && IsForEverybody;

    public bool IsLoading => Status == RewardedLeaderboardsStatus.Loading;

    /// <summary>None while a table shows, or is on its way.</summary>
    public LeaderboardNotice? Notice => _notice;

    public bool HasNotice => _notice is not null;

    /// <summary>
    /// The rows of the table, with free places at the end where the board is short; empty without a
    /// table.
    /// </summary>
    public IReadOnlyList<LeaderboardUserModel> Users { get; private set; } = [];

    /// <summary>Where the player stands among them; that row stays in view.</summary>
    public int? CurrentUserIndex { get; private set; }

    /// <summary>In seconds.</summary>
    public long TimerInfo => IsRunning ? Boards.SelectedLeaderboard?.TimeLeftInSeconds ?? 0 : 0;

    private static LeaderboardsUIManager Boards => ModelRoot.LeaderboardsUIManager;

    private static LeaderboardsManager Manager => ModelRoot.LeaderboardsManager;

    /// <summary>
    /// Opens the introduction whether or not it has been seen before.
    /// </summary>
    public void OnInfoPress()
    {
        RewardedLeaderboardsTaxonomy.TrackInfoButtonClick();
        Boards.ShowFTUEDialog();
    }

    public void OnEvent(LeaderboardDataUpdatedEvent eventData)
    {
        // Follow comes first, so that the table is up to date before a dialog covers it.
        Follow();
        // Who is on his way to another panel isn't held up there.
        if (IsCurrentlyOnScreen && !ModelRoot.NavigationManager.IsNavigating.Value)
            Welcome();
    }

    public void OnEvent(LeaderboardExpiredEvent eventData)
    {
        // Show rather than Follow, which would go on to set the badge by rank and unseen boards
        // instead of the blank dot.
        Show();
        if (!IsCurrentlyOnScreen)
            SetBadgeTypeBlankDot();
    }

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) =>
        routeName == NavigationRoute.Standings;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // A second Initialize stops here; otherwise each event would be handled twice.
        if (_selection is not null)
            return;
        NotificationBadgeModel.BadgeLocation = RedBadgeLocation.Leaderboard;
        Events.Add<LeaderboardDataUpdatedEvent>(this);
        Events.Add<LeaderboardExpiredEvent>(this);
        Events.Add<FeatureMilestoneUpdatedEvent>(Follow);
        _selection = new DataFlowAction(
            Follow,
            invokeNow: true,
            Boards.SelectedMetric,
            ModelRoot.IsOnline,
            ModelRoot.FtueFlagManager.FlagDataReady
        );
    }

    protected override void OnScreenNavigatedTo()
    {
        SetBadgeTypeHide();
        Manager.Fetch();
        // Must come before the tracking, which reports the Status that is set here.
        Show();
        RewardedLeaderboardsTaxonomy.TrackLeaderboardEntry(
            Manager.CurrentUserLeaderboard,
            Status,
            Manager.CurrentLeaderboard?.Users.Count ?? 0
        );
        Welcome();
    }

    /// <summary>
    /// The rank on leaving is what UpdateTabBadge later measures a rise or fall against.
    /// </summary>
    protected override void OnScreenNavigatedFrom() => Boards.UpdateLastSeenRankForCurrentUser();

    protected override void OnDestroyed()
    {
        _selection?.Dispose();
        base.OnDestroyed();
    }

    private static void Welcome()
    {
        // Marking a new board as seen also clears the rank remembered from the board before.
        Boards.MarkCurrentLeaderboardSeen();
        Boards.ShowEntryDialogsIfNeeded();
    }

    /// <summary>To the game that waits longest for the player, or to a new one.</summary>
    private static void OnPlayMovePressed()
    {
        // The same two kinds of game whose moves make LeaderboardsManager ask for the boards
        // again.
        var game = ModelRoot
            .GamesManager.WaitingGames.Where(static game => game.GameType is GameType.Classic or GameType.FastPlay)
            .Order(Comparer<GameModel>.Create(GameModelComparers.CompareMoveExpirationTime))
            .FirstOrDefault();
        if (game is not null)
            ModelRoot.Find<IGameUIManager>()?.EnterGame(game, "leaderboard");
        else
            ModelRoot.NavigationManager.NavigateToNewGame();
    }

    /// <summary>
    /// Statuses with a table, and Loading, give null. The friends' case of NewWeek must stand
    /// before the general one, which would otherwise catch it.
    /// </summary>
    private static LeaderboardNotice? NoticeOf(RewardedLeaderboardsStatus status) =>
        status switch
        {
            RewardedLeaderboardsStatus.Offline => new("standings_offline", new("stickers/electric-plug")),
            RewardedLeaderboardsStatus.Locked => new(
                "standings_locked",
                new("stickers/locked"),
                OnPlayMovePressed,
                ModelRoot.FeatureProgressionManager.MovesFor(MilestoneFeatureNames.Leaderboards)
            ),
            RewardedLeaderboardsStatus.OptedOut => new("standings_opted_out", new("stickers/see-no-evil-monkey"), () =>
                ModelRoot.DialogManager.SpawnDialogWithData<SettingsScreenViewModel>(SettingsListSectionType.Privacy, 0)
            ),
            RewardedLeaderboardsStatus.NewWeek when Boards.SelectedMetric.Value == LeaderboardMetric.TotalPoints => new(
                "standings_friends_new_week",
                new("stickers/handshake"),
                OnPlayMovePressed
            ),
            RewardedLeaderboardsStatus.NewWeek => new("standings_new_week", new("stickers/trophy"), OnPlayMovePressed),
            _ => null,
        };

    /// <summary>How a week has ended may be known before it is known that the player has the standings.</summary>
    private void Follow()
    {
        Show();
        if (!IsCurrentlyOnScreen)
            UpdateTabBadge();
    }

    private void Show()
    {
        var status = Boards.Status;
        StopRoutine(_newWeek);
        // The week has turned while the player looks at the table, and its result is still being
        // fetched, claimed or read. Status, Users and the notice stay as they are, so the old
        // table remains behind the dialog until ShowNewWeek calls again.
        if (status == RewardedLeaderboardsStatus.NewWeek && IsTable && IsCurrentlyOnScreen && !Boards.IsLastWeekTold)
        {
            _newWeek = StartRoutine(ShowNewWeek());
            return;
        }
        // NewWeek has one notice for everybody and another for friends, so it is made anew even if
        // the status stays the same when the metric changes.
        if (status != Status || status == RewardedLeaderboardsStatus.NewWeek)
            _notice = NoticeOf(status);
        // Set after the comparison above, and before ShowTable, which reads IsTable from it.
        Status = status;
        MetricProvider = Manager.ShouldShowFriendsTab
            ? [LeaderboardMetric.Global, LeaderboardMetric.TotalPoints]
            : [LeaderboardMetric.Global];
        ShowTable();
        NotifyEverything();
    }

    private IEnumerator ShowNewWeek()
    {
        // The status is worked out afresh after the wait, as a new board may have come by then.
        yield return Wait.Until(static () => Boards.IsLastWeekTold);
        Show();
    }

    private void ShowTable()
    {
        // Both statuses with a table come from a board that is there, hence the null-forgiving
        // access.
        var users = IsTable ? Boards.SelectedLeaderboard!.Users : [];
        // With 7 users and a minimum of 10, three free rows with ranks 7, 8 and 9 follow. Friends
        // get none, and a board above the minimum gives a negative number, which Math.Max turns
        // into 0 because Range throws on it.
        var free = IsTable && IsForEverybody ? Manager.MinimumCellsToDisplay - users.Count : 0;
        Users =
        [
            .. users,
            .. Enumerable
                .Range(users.Count, Math.Max(0, free))
                .Select(static rank => new LeaderboardUserModel(default, rank, 0)),
        ];
        var own = Manager.FindOwn(Boards.SelectedLeaderboard);
        // The cast to int? makes FirstOrDefault give null when the player has no row; a plain int
        // would give 0, which is the first row.
        CurrentUserIndex = Users
            .Index()
            .Where(place => place.Item == own)
            .Select(static place => (int?)place.Index)
            .FirstOrDefault();
    }

    private void UpdateTabBadge()
    {
        // Ranks count from 0, and a comparison with null is false. From 3 to 5 sets the badge,
        // from 4 to 5 doesn't; from 2 to 0 does, and staying at 0 doesn't.
        var last = Boards.Model.LastSeenRankForCurrentUser;
        var rank = Manager.CurrentUserLeaderboard?.Rank;
        // Who was among the first has fallen behind, or the player has come to the top.
        if (
            Manager.IsFeatureUnlocked
            && (
                Boards.HasUnseenResults
                || Boards.HasUnseenCurrentLeaderboard
                || rank > last && last <= 3
                || rank == 0 && last > 0
            )
        )
            SetBadgeTypeText(1);
        else
            SetBadgeTypeHide();
    }
}
