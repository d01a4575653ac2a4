using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.People;

/// <summary>Decides what the player sees of the leaderboards, and remembers what they have seen.</summary>
public sealed class LeaderboardsUIManager : InjectableBaseWithModel<LeaderboardsUIManagerModel>, IDeepLinkHandler
{
    private const string Introduction = "ftue_config_leaderboards";

    private readonly LeaderboardsManager _boards;
    private readonly FTUEUIManager _introductions;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly RedBadgeManager _badges;
    private readonly FtueFlagManager _flags;
    private readonly IReadOnlyObservable<bool> _isOnline;

    public LeaderboardsUIManager(
        LeaderboardsManager boards,
        FTUEUIManager introductions,
        DialogManager dialogs,
        NavigationManager navigation,
        RedBadgeManager badges,
        FtueFlagManager flags,
        DeepLinkManager links,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_boards, _introductions, _dialogs, _navigation) = (boards, introductions, dialogs, navigation);
        (_badges, _flags, _isOnline) = (badges, flags, isOnline);
        links.RegisterDeepLinkHandler(DeepLinkHandler.LeaderboardsUIManager, this);
        Init(boards, dialogs, navigation);
    }

    /// <summary>Which table the player looks at.</summary>
    public Observable<LeaderboardMetric> SelectedMetric { get; } = new(LeaderboardMetric.Global);

    public LeaderboardModel? SelectedLeaderboard =>
        SelectedMetric.Value == LeaderboardMetric.Global ? _boards.CurrentLeaderboard : _boards.FriendsLeaderboard;

    public RewardedLeaderboardsStatus Status
    {
        get
        {
            var board = SelectedLeaderboard;
            var isKnown =
                SelectedMetric.Value == LeaderboardMetric.Global
                    ? _boards.IsCurrentLeaderboardKnown
                    : board is not null;
            return !_boards.IsOptedIn ? RewardedLeaderboardsStatus.OptedOut
                : _flags.FlagDataReady.Value && !_boards.IsFeatureUnlocked ? RewardedLeaderboardsStatus.Locked
                : board is { IsExpired: false } ? WhileItRuns(board)
                : !_isOnline.Value ? RewardedLeaderboardsStatus.Offline
                : !isKnown || !_flags.FlagDataReady.Value ? RewardedLeaderboardsStatus.Loading
                : board is not null ? RewardedLeaderboardsStatus.EndOfWeek
                : RewardedLeaderboardsStatus.NewWeek;
        }
    }

    public bool HasUnseenCurrentLeaderboard =>
        _boards.CurrentLeaderboard is { } board && board.Id != Model.LastSeenCurrentLeaderboardId;

    public bool HasUnseenResults =>
        _badges.IsBadgeLocationEnabled(RedBadgeLocation.Leaderboard)
        && _boards.PreviousLeaderboard is { } board
        && board.Id != Model.LastSeenPreviousLeaderboardId;

    /// <summary>First how it works, another time how the last week has ended.</summary>
    public void ShowEntryDialogsIfNeeded()
    {
        if (!_boards.IsFeatureUnlocked || _dialogs.HasDialogs || _dialogs.AreDialogsPending)
            return;
        if (!Model.HasSeenFTUE)
            ShowFTUEDialog();
        else if (_boards.IsEnabledAndOptedIn && HasUnseenResults)
            ShowResultsDialog(_boards.PreviousLeaderboard!);
    }

    public void ShowFTUEDialog() =>
        _introductions.ShowMultiPanelDialog(
            Introduction,
            new FTUECallbacks
            {
                OnViewed = () =>
                {
                    RewardedLeaderboardsTaxonomy.TrackIntroFTUEView();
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
        Model.LastSeenRankForCurrentUser = null;
        Save();
    }

    public void UpdateLastSeenRankForCurrentUser()
    {
        Model.LastSeenRankForCurrentUser = _boards.CurrentUserLeaderboard?.Rank;
        Save();
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxScreenEnum != DeepLinkScreen.Leaderboard)
            return;
        await WhenInitialized;
        _navigation.NavigateTo(NavigationRoute.Standings);
        SelectedMetric.Value = parameters.LxTab switch
        {
            DeepLinkTab.TotalPoints => LeaderboardMetric.TotalPoints,
            DeepLinkTab.Global => LeaderboardMetric.Global,
            _ => SelectedMetric.Value,
        };
    }

    /// <summary>Friends are compared once the player has points too.</summary>
    private RewardedLeaderboardsStatus WhileItRuns(LeaderboardModel board) =>
        SelectedMetric.Value == LeaderboardMetric.Global || _boards.FindOwn(board) is { Score: > 0 }
            ? RewardedLeaderboardsStatus.Unlocked
            : RewardedLeaderboardsStatus.NewWeek;

    private void ShowResultsDialog(LeaderboardModel board)
    {
        if (_dialogs.SpawnDialogWithData<RewardedLeaderboardResultDialogViewModel>(board) is null)
            return;
        Model.LastSeenPreviousLeaderboardId = board.Id;
        Save();
    }
}
