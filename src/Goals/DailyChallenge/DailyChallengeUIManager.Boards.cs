using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.Goals;

// The way from board to board, and what ends it.
public sealed partial class DailyChallengeUIManager
    : IEventSubscriber<DailyChallengeCompleteEvent>,
        IEventSubscriber<DailyChallengeLostPointsEvent>
{
    private static readonly TimeSpan BetweenBoards = TimeSpan.FromMilliseconds(500);

    private DialogController? _lostPoints;

    /// <summary>The challenge was complete when the board opened, so another word changes nothing.</summary>
    private bool _wasComplete;
    private bool _isMoveAwaited;
    private bool _hasBoxToShow;
    private bool _hasNewBoards;
    private readonly Observable<bool> _isClaiming = new(false);

    public void OnEvent(DailyChallengeCompleteEvent eventData)
    {
        _hasBoxToShow = _challenge.IsRewardsFlowEnabled;
        // The word that made the last points is shown to its end.
        if (_hasBoxToShow && (!IsOnBoard || !_isMoveAwaited))
            ShowBox();
    }

    /// <summary>Several words may be answered together. The player hears of it once.</summary>
    public void OnEvent(DailyChallengeLostPointsEvent eventData)
    {
        if (_lostPoints?.WhenClosed.IsCompleted != false)
            _lostPoints = _dialogs.SpawnStandardDialog(
                _dialogs.GetStandardDialogDataForProtoId("DailyChallengeLostPoints") with
                {
                    LocReplacements = new Dictionary<string, object?> { ["points"] = _challenge.Points },
                }
            );
    }

    protected override void InitializeDefaults() =>
        (_wasComplete, _isMoveAwaited, _hasBoxToShow, _hasNewBoards) = (false, false, false, false);

    private void OnBoardEntered()
    {
        (_wasComplete, _isMoveAwaited) = (_challenge.IsChallengeComplete, true);
        // Another day has its own box.
        _hasBoxToShow &= _challenge.IsDailyChallengeCompleted;
    }

    private void OnMoveShown()
    {
        _isMoveAwaited = false;
        if (_challenge.WasWordTooLate)
            ShowEndOfDay();
        else if (_hasBoxToShow)
            ShowBox();
        else if (_wasComplete || !_challenge.IsChallengeComplete)
            AdvanceToNextGame().DoNotAwait(Log<DailyChallengeUIManager>.Instance);
        else if (!_isOnline.Value)
            ShowDailyChallengeLimitReachedDialog();
        else
            GoOnWithAnswer().DoNotAwait(Log<DailyChallengeUIManager>.Instance);
    }

    /// <summary>Whether the points suffice only the back end knows. The box opens by itself, unless it waits on its card.</summary>
    private async Task GoOnWithAnswer()
    {
        var shown = _gameboard.ActiveGameId.Value;
        await _challenge.WhenWordsAnswered;
        if (_gameboard.ActiveGameId.Value != shown)
            return;
        if (!_challenge.IsDailyChallengeCompleted)
            await AdvanceToNextGame();
        else if (!_challenge.IsRewardsFlowEnabled)
            Leave();
    }

    private async Task AdvanceToNextGame()
    {
        var shown = _gameboard.ActiveGameId.Value;
        await _delays.Delay(BetweenBoards);
        // The next board would take away what the player looks at.
        var isCovered = SidePane.Exists ? _dialogs.IsShowingOverlayDialog : _dialogs.DialogStack.AnyDialogs;
        await isCovered.WhenValueIsFalseAsync();
        // He may have gone back.
        if (_gameboard.ActiveGameId.Value == shown && shown is not null)
            await EnterNextGame("daily_challenge", ShowEndOfBoards);
    }

    /// <summary>Day or language may have changed a moment ago, and the new boards are on their way.</summary>
    private async Task EnterNextGame(string source, Action otherwise)
    {
        await _challenge.WhenBoardsArentAwaited.WrapWithLoadingPage(_dialogs);
        if (_challenge.NextGame is { } next)
            _games.EnterGame(next.GameModel, source);
        else
            otherwise();
    }

    /// <summary>The word came too late, and the player would look for its points in vain.</summary>
    private void ShowEndOfDay() =>
        _dialogs.SpawnStandardDialog("DailyChallengeDayOver", onCloseCallback: () =>
            EnterNextGame("daily_challenge", Leave).DoNotAwait(Log<DailyChallengeUIManager>.Instance)
        );

    private void ShowEndOfBoards()
    {
        if (!CanWatchForBoards)
        {
            ShowDailyChallengeLimitReachedDialog();
            return;
        }
        _scenes.ReportSurfaced(WatchToEarnSurfacingPoint.DailyChallenge);
        DailyChallengeTaxonomy.TrackWatchToEarnInteraction("view");
        var isWatching = false;
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("DailyChallengeWatchToEarnDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["count"] = _challenge.BoardsOfWatchToEarn },
                PrimaryCta = () =>
                {
                    isWatching = true;
                    WatchForBoards().DoNotAwait(Log<DailyChallengeUIManager>.Instance);
                },
                OnClose = () =>
                {
                    if (!isWatching)
                        Leave();
                },
            }
        );
    }

    private async Task WatchForBoards()
    {
        DailyChallengeTaxonomy.TrackWatchToEarnInteraction("click");
        const WatchToEarnSurfacingPoint Place = WatchToEarnSurfacingPoint.DailyChallenge;
        if (await _scenes.ShowWatchToEarn(Place, shouldShowRewardDialog: false))
        {
            var seen = TimeUtils.ServerUnix();
            _hasNewBoards = await _challenge.FetchDailyChallengeGame().WrapWithLoadingPage(_dialogs);
            WatchToEarnTaxonomy.TrackWatchToEarnGrantResult(Place, _hasNewBoards, seen, coins: 0);
        }
        await EnterNextGame("daily_challenge", Leave);
    }

    private bool TakeNewBoards()
    {
        var isFirst = _hasNewBoards;
        _hasNewBoards = false;
        return isFirst;
    }

    private void ShowBox() => _dialogs.GoOnHere(ClaimBox).DoNotAwait(Log<DailyChallengeUIManager>.Instance);

    private async Task ClaimBox()
    {
        _hasBoxToShow = false;
        if (_isClaiming.Value)
            return;
        bool isOpen;
        using (_isClaiming.Begin(DailyChallengeManager.TellProgress))
        {
            DailyChallengeTaxonomy.TrackRewardView("viewed");
            var box = _challenge.GetDailyChallengeMysteryBox();
            isOpen = await _rewards.OpenWonBox(_challenge.GetDailyChallengeMysteryBox);
            if (isOpen)
                _challenge.MarkCompletionAsTold(box?.Claimable.Data.GrantedFromChallengeId);
        }
        DailyChallengeTaxonomy.TrackRewardView("dismissed");
        // Else it waits on the card, or what was in it is about to come, and thanks would lie over that. Whoever opens
        // yesterday's has today's boards before him.
        if (isOpen && _challenge.IsChallengeComplete)
            await _dialogs.SpawnDialogWithData<DailyChallengeCompletionDialogViewModel>().UntilClosed();
        Leave();
    }

    private void Leave()
    {
        if (IsOnBoard)
            _navigation.Back();
    }

    /// <summary>One board leads to the next.</summary>
    private BackNavigationParams? FindWayBack() =>
        _navigation.CurrentRoute.Value switch
        {
            { RouteName: NavigationRoute.Events } => new(NavigationRoute.Events, Replace: true),
            { RouteName: NavigationRoute.Gameboard } board when IsOnBoard => board.Parameters?.BackNavigationParams,
            _ => null,
        };
}
