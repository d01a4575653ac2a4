using Lexaloo.People;

namespace Lexaloo.Events;

/// <summary>Tells how a week of quick play has ended, and remembers what the player has seen of its table.</summary>
public sealed class QuickPlayLeaderboardUIManager : InjectableBaseWithModel<QuickPlayLeaderboardUIDataModel>
{
    /// <summary>The status that says that another client of the player has taken the prize.</summary>
    private const int Settled = 412;

    private readonly QuickPlayLeaderboardManager _boards;
    private readonly DialogManager _dialogs;
    private readonly Observable<bool> _isClaiming = new(false);

    public QuickPlayLeaderboardUIManager(QuickPlayLeaderboardManager boards, DialogManager dialogs)
    {
        (_boards, _dialogs) = (boards, dialogs);
        Init(boards, dialogs);
    }

    private bool ShouldShowResults =>
        _boards is { IsEnabledAndOptedIn: true, PreviousLeaderboard: { } board }
        && board.Id != Model.LastSeenPreviousLeaderboardId;

    public LeaderboardBadgeState GetLeaderboardBadgeState()
    {
        if (
            _boards.CurrentUserLeaderboardModel is not { Rank: var rank }
            || Model.LastSeenRankForCurrentUser is not { } last
            || rank == last
        )
            return LeaderboardBadgeState.None;
        var prizes = _boards.RankRewards.Count;
        return rank > last ? LeaderboardBadgeState.Overtaken
            : rank == 0 ? LeaderboardBadgeState.FirstPlace
            : rank < prizes && last >= prizes ? LeaderboardBadgeState.RewardZone
            : LeaderboardBadgeState.None;
    }

    public void UpdateLastSeenRankForCurrentUser()
    {
        if (Model.LastSeenRankForCurrentUser == _boards.CurrentUserLeaderboardModel?.Rank)
            return;
        Model.LastSeenRankForCurrentUser = _boards.CurrentUserLeaderboardModel?.Rank;
        Save();
        GameEventBus.Instance.Dispatch(new QuickPlayLeaderboardCellUpdateEvent());
    }

    /// <summary>Shows last week's result once, with what it has won. What fails is tried again at the next look.</summary>
    public async Task ShowEntryDialogsIfNeeded()
    {
        await WhenInitialized;
        if (_isClaiming.Value || !ShouldShowResults)
            return;
        using var claim = _isClaiming.Begin();
        // Another player may be there when the page closes.
        var (board, seen) = (_boards.PreviousLeaderboard!, Model);
        var answer = await _boards.ClaimRewards();
        if (!answer.IsSuccessful && answer.Response?.Status != Settled)
            return;
        if (answer.IsSuccessful)
        {
            QuickPlayEventsTaxonomy.TrackResultsView(
                _boards.PreviousPlace?.Rank ?? 0,
                answer.ResponseValue?.Products.Any() == true
            );
            await _dialogs
                .SpawnDialogWithData<RewardedLeaderboardResultDialogViewModel>(board, answer.ResponseValue)
                .UntilClosed();
        }
        // Only now, as the box opens behind that page, and the game may end on it.
        seen.LastSeenPreviousLeaderboardId = board.Id;
        Save();
    }
}
