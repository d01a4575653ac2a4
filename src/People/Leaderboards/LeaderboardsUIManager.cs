/*
 * Works out which state the standings are in, and leads the player through the introduction and
 * the last week's result. Status combines the selected board from LeaderboardsManager with the
 * opt-out, the unlocked feature, the flag data and the connection. ShowEntryDialogsIfNeeded starts
 * the dialogs: the introduction if it hasn't been seen, then the claim of the prize, then the
 * result. The saved model holds the ids of the boards and the rank last seen, which decide what
 * counts as new, so the Mark methods save after each change.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Decides what the player sees of the leaderboards, and remembers what they have seen.</summary>
public sealed class LeaderboardsUIManager : InjectableBaseWithModel<LeaderboardsUIManagerModel>, IDeepLinkHandler
{
    private const string Introduction = "ftue_config_leaderboards";
    /// <summary>
    /// Shown when the reward names no thumbnail of its own.
    /// </summary>
    private const string FallbackBox = "mystery_box_bronze_04";

    /// <summary>The status that says that another client of the player has taken the prize.</summary>
    private const int Settled = 412;

    private readonly LeaderboardsManager _boards;
    private readonly FTUEUIManager _introductions;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly RedBadgeManager _badges;
    private readonly FtueFlagManager _flags;
    private readonly RewardsUIManager _shows;
    private readonly RewardsManager _rewards;
    private readonly EconomyManager _economy;
    /// <summary>
    /// Read each time Status is asked for; a change isn't announced from here, so whoever shows the
    /// status must watch the connection too.
    /// </summary>
    private readonly IReadOnlyObservable<bool> _isOnline;
    /// <summary>
    /// True while a claim is on its way. It keeps a second claim from starting and IsLastWeekTold
    /// from turning true too early.
    /// </summary>
    private bool _isClaiming;

    public LeaderboardsUIManager(
        LeaderboardsManager boards,
        FTUEUIManager introductions,
        DialogManager dialogs,
        NavigationManager navigation,
        RedBadgeManager badges,
        FtueFlagManager flags,
        RewardsUIManager shows,
        RewardsManager rewards,
        EconomyManager economy,
        DeepLinkManager links,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_boards, _introductions, _dialogs, _navigation) = (boards, introductions, dialogs, navigation);
        (_badges, _flags, _isOnline) = (badges, flags, isOnline);
        (_shows, _rewards, _economy) = (shows, rewards, economy);
        links.RegisterDeepLinkHandler(DeepLinkHandler.LeaderboardsUIManager, this);
        Init(boards, dialogs, navigation, shows, rewards);
    }

    /// <summary>Which table the player looks at.</summary>
    public Observable<LeaderboardMetric> SelectedMetric { get; } = new(LeaderboardMetric.Global);

    /// <summary>
    /// Null while the chosen table has no board.
    /// </summary>
    public LeaderboardModel? SelectedLeaderboard =>
        SelectedMetric.Value == LeaderboardMetric.Global ? _boards.CurrentLeaderboard : _boards.FriendsLeaderboard;

    public RewardedLeaderboardsStatus Status
    {
        get
        {
            var board = SelectedLeaderboard;
            // For everybody's board, none can be a real answer, so the manager keeps a separate
            // flag. The friends' board has no such flag: as long as it is null it counts as
            // unknown.
            var isKnown =
                SelectedMetric.Value == LeaderboardMetric.Global
                    ? _boards.IsCurrentLeaderboardKnown
                    : board is not null;
            // The first match wins. A running board is shown offline too, but an expired one gives
            // way to Offline. When a week ends online, the expired board gives EndOfWeek until the
            // next fetch; if that brings none, NewWeek follows. The feature counts as locked only
            // when the flag data has come; until then a running board is shown, and anything else
            // online is Loading.
            return !_boards.IsOptedIn ? RewardedLeaderboardsStatus.OptedOut
                : _flags.FlagDataReady.Value && !_boards.IsFeatureUnlocked ? RewardedLeaderboardsStatus.Locked
                : board is { IsExpired: false } ? WhileItRuns(board)
                : !_isOnline.Value ? RewardedLeaderboardsStatus.Offline
                : !isKnown || !_flags.FlagDataReady.Value ? RewardedLeaderboardsStatus.Loading
                : board is not null ? RewardedLeaderboardsStatus.EndOfWeek
                : RewardedLeaderboardsStatus.NewWeek;
        }
    }

    /// <summary>
    /// Compares ids, so new points on the same board don't make it unseen.
    /// </summary>
    public bool HasUnseenCurrentLeaderboard =>
        _boards.CurrentLeaderboard is { } board && board.Id != Model.LastSeenCurrentLeaderboardId;

    /// <summary>
    /// PreviousLeaderboard is null while the current board has expired, so nothing counts as unseen
    /// until the new week's board is in. With the badge location switched off, the result dialog
    /// doesn't come either, as ShowUnseenResults asks here.
    /// </summary>
    public bool HasUnseenResults =>
        _badges.IsBadgeLocationEnabled(RedBadgeLocation.Leaderboard)
        && _boards.PreviousLeaderboard is { } board
        && board.Id != Model.LastSeenPreviousLeaderboardId;

    /// <summary>It is known how it has ended, and the player has read that.</summary>
    public bool IsLastWeekTold =>
        _boards.IsPreviousLeaderboardKnown
        && !_isClaiming
        && !_dialogs.AreDialogsPending
        && !_dialogs.IsShowingOverlayDialog.Value;

    /// <summary>First how it works, then how the last week has ended.</summary>
    public void ShowEntryDialogsIfNeeded()
    {
        // Nothing is queued behind an open or pending dialog. The screen calls again on its next
        // visit or data event.
        if (!_boards.IsFeatureUnlocked || _dialogs.IsShowingOverlayDialog.Value || _dialogs.AreDialogsPending)
            return;
        if (!Model.HasSeenFTUE)
            Introduce().DoNotAwait(Log<LeaderboardsUIManager>.Instance);
        else
            ShowUnseenResults().DoNotAwait(Log<LeaderboardsUIManager>.Instance);
    }

    /// <summary>The look of the box that a place wins.</summary>
    /// <param name="rank">0 for the first.</param>
    public PackageModel? GetRewardForRank(long rank, long points) =>
        _economy.GetPackageModel(_boards.GetReward(rank, points));

    /// <summary>Opens the box that the player's place has won.</summary>
    public Task ShowReward(LeaderboardRewardResponse reward) =>
        _shows.ShowClaimRewards(
            [reward.PackageThumbnail ?? FallbackBox],
            Task.FromResult<MysteryBoxRewardsData?>(_rewards.GenerateMysteryBoxRewardsData(reward.Products))
        );

    public DialogController? ShowFTUEDialog() =>
        _introductions.ShowMultiPanelDialog(
            Introduction,
            new FTUECallbacks
            {
                OnViewed = RewardedLeaderboardsTaxonomy.TrackIntroFTUEView,
                OnSeen = () =>
                {
                    // Stored when the dialog reports that it was seen, not when it opens; until
                    // then the next entry starts with the introduction again.
                    Model.HasSeenFTUE = true;
                    Save();
                },
            }
        );

    public void MarkCurrentLeaderboardSeen()
    {
        if (!HasUnseenCurrentLeaderboard)
            return;
        Model.LastSeenCurrentLeaderboardId = _boards.CurrentLeaderboard!.Id;
        // The rank belonged to the earlier board. With null, the badge finds neither a rise nor a
        // fall until a rank on this board is stored.
        Model.LastSeenRankForCurrentUser = null;
        Save();
    }

    /// <summary>The player sees what tells how the week has ended. Other boards tell it in the same way.</summary>
    public void MarkResultsSeen(LeaderboardModel board)
    {
        // A board other than the previous one is ignored, so its id can't overwrite the remembered
        // one.
        if (board.Id != _boards.PreviousLeaderboard?.Id)
            return;
        Model.LastSeenPreviousLeaderboardId = board.Id;
        Save();
    }

    public void MarkRewardHintSeen()
    {
        Model.HasSeenRewardsFTUETooltip = true;
        Save();
    }

    public void UpdateLastSeenRankForCurrentUser()
    {
        // An unchanged rank causes no save and no event; this includes a player who still has no
        // place, where both sides are null.
        if (Model.LastSeenRankForCurrentUser == _boards.CurrentUserLeaderboard?.Rank)
            return;
        Model.LastSeenRankForCurrentUser = _boards.CurrentUserLeaderboard?.Rank;
        Save();
        GameEventBus.Instance.Dispatch(new RewardedLeaderboardCellUpdateEvent());
    }

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxScreenEnum != DeepLinkScreen.Leaderboard)
            return Task.CompletedTask;
        _navigation.NavigateTo(NavigationRoute.Standings);
        // A link without one of these tabs keeps the table that is selected.
        SelectedMetric.Value = parameters.LxTab switch
        {
            DeepLinkTab.TotalPoints => LeaderboardMetric.TotalPoints,
            DeepLinkTab.Global => LeaderboardMetric.Global,
            _ => SelectedMetric.Value,
        };
        return Task.CompletedTask;
    }

    /// <summary>
    /// The selected table isn't part of the saved model, so it is set here.
    /// </summary>
    protected override void InitializeDefaults() => SelectedMetric.Value = LeaderboardMetric.Global;

    /// <summary>Friends are compared once the player has points too.</summary>
    private RewardedLeaderboardsStatus WhileItRuns(LeaderboardModel board) =>
        SelectedMetric.Value == LeaderboardMetric.Global || _boards.FindOwn(board) is { Score: > 0 }
            ? RewardedLeaderboardsStatus.Unlocked
            : RewardedLeaderboardsStatus.NewWeek;

    private async Task Introduce()
    {
        // Null means that no dialog was opened; the results are then left for a later call.
        if (ShowFTUEDialog() is not { } introduction)
            return;
        // The result must wait until the introduction is closed, or the two would be shown
        // together.
        await introduction.WhenClosed;
        await ShowUnseenResults();
    }

    /// <summary>Also to who has left the standings since: his box still waits.</summary>
    private Task ShowUnseenResults() =>
        _boards.IsEnabled && HasUnseenResults ? ShowResults(_boards.PreviousLeaderboard!) : Task.CompletedTask;

    /// <summary>Tells how the week has ended, and what it has won. What fails is tried again at the next look.</summary>
    private async Task ShowResults(LeaderboardModel board)
    {
        // A second call during the wait for the claim would otherwise claim again and open the
        // dialog twice.
        if (_isClaiming)
            return;
        // Stays null when rewards are switched off; the dialog then tells the result without a
        // prize.
        LeaderboardRewardResponse? reward = null;
        if (_boards.ShouldShowRewards)
        {
            _isClaiming = true;
            try
            {
                var answer = await _boards.ClaimRewards(LeaderboardType.RewardedLeaderboard);
                // The prize is gone, so the board is marked and HasUnseenResults turns false. The
                // method then ends below without a dialog.
                if (answer.Response?.Status == Settled)
                    MarkResultsSeen(board);
                // After any other failure the board stays unseen, so ShowEntryDialogsIfNeeded
                // comes back to it.
                if (!answer.IsSuccessful)
                    return;
                reward = answer.ResponseValue;
            }
            finally
            {
                // In a finally block, so that the early return and an exception clear it too; if
                // it stayed true, later results would be blocked and the old table held.
                _isClaiming = false;
            }
        }
        // No await lies between the end of the claim and this call, so IsLastWeekTold passes
        // straight from the claim to the dialog.
        _dialogs.SpawnDialogWithData<RewardedLeaderboardResultDialogViewModel>(board, reward);
    }
}
