using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Store;
using static Lexaloo.Game.LocalNotificationType.DailyChallengeNotificationType;

namespace Lexaloo.Goals;

/// <summary>Leads from board to board of the daily challenge, and to its box.</summary>
public sealed class DailyChallengeUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IGamesListFeature,
        IGameModeFeature,
        IPopupSource,
        IAfterTurnFeature,
        ILocalNotificationProvider,
        IEventSubscriber<DailyChallengeCompleteEvent>,
        IEventSubscriber<DailyChallengeLostPointsEvent>
{
    private static readonly TimeSpan BetweenBoards = TimeSpan.FromMilliseconds(500);

    /// <summary>How long a link waits for the first boards.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly DailyChallengeManager _challenge;
    private readonly DeepLinkManager _links;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly EconomyManager _economy;
    private readonly RewardsUIManager _rewards;
    private readonly MysteryBoxManager _boxes;
    private readonly GameUIManager _games;
    private readonly GameboardManager _gameboard;
    private readonly WatchToEarnUIManager _scenes;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly ITaskDelayProvider _delays;
    private DialogController? _lostPoints;

    /// <summary>The challenge was complete when the board opened, so another word changes nothing.</summary>
    private bool _wasComplete;
    private bool _isMoveAwaited;
    private bool _hasBoxToShow;
    private bool _hasNewBoards;
    private readonly Observable<bool> _isClaiming = new(false);

    public DailyChallengeUIManager(
        DailyChallengeManager challenge,
        DeepLinkManager links,
        LocalNotificationManager reminders,
        DialogManager dialogs,
        NavigationManager navigation,
        EconomyManager economy,
        RewardsUIManager rewards,
        MysteryBoxManager boxes,
        GameUIManager games,
        GameboardManager gameboard,
        WatchToEarnUIManager scenes,
        IReadOnlyObservable<bool> isOnline,
        ITaskDelayProvider delays
    )
    {
        (_challenge, _links, _dialogs, _navigation, _economy) = (challenge, links, dialogs, navigation, economy);
        (_rewards, _boxes, _games, _gameboard) = (rewards, boxes, games, gameboard);
        (_scenes, _isOnline, _delays) = (scenes, isOnline, delays);
        links.RegisterDeepLinkHandler(DeepLinkHandler.DailyChallengeUIManager, this);
        reminders.RegisterProvider(LocalNotificationFeature.DailyChallenge, this);
        games.AddMode(
            GameType.DailyChallenge,
            new DailyChallengeBoardMode(
                dialogs,
                OnBoardEntered,
                OnMoveShown,
                () => DailyChallengeTaxonomy.TrackBackButtonClicked(challenge),
                FindWayBack,
                () => challenge.IsInterstitialDue,
                TakeNewBoards
            )
        );
        Init(challenge, links, reminders, dialogs, navigation, economy, rewards, boxes, games, gameboard, scenes);
    }

    public GamesListSectionType SectionType => GamesListSectionType.DailyChallenge;

    public IReadOnlyList<object> Items => ShouldShowGameModeCard ? [SectionType] : [];

    public GameModeCardType CardType => GameModeCardType.DailyWordPlay;

    public bool ShouldShowGameModeCard => _challenge.ShouldShowOnGamelist(CanWatchForBoards);

    public IEnumerable<PopupConfig> Popups =>
        [
            new("DailyChallengeFtue", () => IsOnBoard && !_challenge.HasSeenFtue, ShowFtue),
            new(
                "DailyChallengeTooltipFtue",
                () => IsOnBoard && !_challenge.HasSeenTooltipFtue,
                () =>
                {
                    GameEventBus.Instance.Dispatch(DailyChallengeTooltipFtueEvent.Instance);
                    return _challenge.HasSeenTooltipFtue;
                }
            ),
            new(
                "DailyChallengeLimitReached",
                async () =>
                {
                    await _challenge.WhenBoardsKnown();
                    return _challenge is { IsEnabled: true, HasLimitReached: true };
                },
                ShowDailyChallengeLimitReachedDialog
            ),
        ];

    public IEnumerable<AfterTurnCellKind> AfterTurnCells =>
        [
            new(
                AfterTurnCellType.DailyChallenge,
                AfterTurnSection.Pve,
                () => _challenge.ShouldShowOnNoTurnUX,
                _ =>
                    [
                        new(
                            AfterTurnCellType.DailyChallenge,
                            LocMain.Text("daily_challenge_cell_title"),
                            LocMain.Text(_challenge.Points > 0 ? "daily_challenge_play" : "atux_button_text_start")
                        )
                        {
                            Subtitle =
                                _challenge.Points > 0
                                    ? LocMain.NamedText(
                                        "season_time_left",
                                        new()
                                        {
                                            ["time"] = LocTimeUtils.SecondsAsFormattedString(_challenge.TimeLeft, 2),
                                        }
                                    )
                                    : LocMain.Text("daily_challenge_hint"),
                        },
                    ]
            ),
        ];

    private bool IsOnBoard => _gameboard.IsAttachedTo(GameType.DailyChallenge);

    /// <summary>Whoever has bought quiet for good gets more boards for a scene.</summary>
    private bool CanWatchForBoards =>
        _isOnline.Value
        && _challenge.IsWatchToEarnEnabled
        && _economy.HasPermanentNoAds()
        && _scenes.IsValid(WatchToEarnSurfacingPoint.DailyChallenge);

    /// <summary>Opens the box that waits, or the next board.</summary>
    public void StartDailyChallenge(DailyChallengeSurfacingContext context)
    {
        if (_challenge.GetDailyChallengeMysteryBox() is not null)
        {
            ShowBox();
            return;
        }
        DailyChallengeTaxonomy.TrackQueueSize(_challenge, context);
        DailyChallengeTaxonomy.TrackFeatureClick(_challenge, context);
        if (_challenge.NextGame is { } board)
            _games.EnterGame(board.GameModel, "games_list");
        else
            ShowEndOfBoards();
    }

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        await WhenInitialized;
        var known = _challenge.WhenBoardsKnown();
        await Task.WhenAny(known, TaskUtil.Delay(Patience));
        if (!known.IsCompleted)
            _dialogs.SpawnFailureDialog(known);
        else if (_challenge.IsEnabled)
            StartDailyChallenge(DailyChallengeSurfacingContext.Deeplink);
    }

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type switch
        {
            Finish => Reminder(LocMain.Text("daily_challenge_finish_local_notification_message"), inProgress: true),
            Reset => Reminder(LocMain.Text("daily_challenge_reset_local_notification_message"), inProgress: false),
            _ => null,
        };

    /// <summary>What there is to win today.</summary>
    public void ShowWelcomeDialog() => _dialogs.SpawnDialogWithData<DailyChallengeWelcomeDialogViewModel>();

    /// <param name="isChallengeComplete">The box stands open then.</param>
    public IAssetRef<object>? GetDailyChallengeRewardImageSource(bool isChallengeComplete) =>
        _economy.GetPackageModel(_challenge.RewardPackage)?.ThumbnailImage is not { } look ? null
        : isChallengeComplete ? _boxes.GetOpenIconAsset(look)
        : _boxes.GetIconAsset(look);

    /// <summary>Without a connection there may be more boards than this device knows.</summary>
    public void ShowDailyChallengeLimitReachedDialog()
    {
        DailyChallengeTaxonomy.TrackOutOfContentDialog("viewed", "out_of_content");
        _dialogs.SpawnStandardDialog(
            _isOnline.Value ? "DailyChallengeNoMoreGames" : "DailyChallengeOfflineDialog",
            onCloseCallback: () =>
            {
                DailyChallengeTaxonomy.TrackOutOfContentDialog("clicked", "okay");
                Leave();
            }
        );
    }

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

    protected override void InitializeInternal()
    {
        Events.Add<DailyChallengeCompleteEvent>(this);
        Events.Add<DailyChallengeLostPointsEvent>(this);
    }

    private LocalNotificationConfig Reminder(string text, bool inProgress) =>
        new()
        {
            Info = new(LocMain.Text("daily_challenge_cell_title"), text),
            CtaText = LocMain.Text("daily_challenge_play"),
            Action = _ =>
            {
                _links
                    .HandleParameters(
                        new()
                        {
                            LxAction = DeepLinkAction.Navigate,
                            LxScreen = DeepLinkScreen.GameboardDailyChallenge.GetEnumStringValue(),
                            LxWaitForOptimizations = true,
                            LxUserAuthenticationNotRequired = false,
                        }
                    )
                    .DoNotAwait(Log<DailyChallengeUIManager>.Instance);
                DailyChallengeTaxonomy.TrackLocalNotifTapped(inProgress);
            },
        };

    private void ShowFtue()
    {
        ShowWelcomeDialog();
        _challenge.MarkFtueAsSeen();
    }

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
        // He may have gone back, or the day may have turned.
        if (_gameboard.ActiveGameId.Value != shown || shown is null)
            return;
        if (_challenge.NextGame is { } next)
            _games.EnterGame(next.GameModel, "daily_challenge");
        else
            ShowEndOfBoards();
    }

    /// <summary>The word came too late, and the player would look for its points in vain.</summary>
    private void ShowEndOfDay() => _dialogs.SpawnStandardDialog("DailyChallengeDayOver", onCloseCallback: () =>
        {
            if (_challenge.NextGame is { } next)
                _games.EnterGame(next.GameModel, "daily_challenge");
            else
                Leave();
        });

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
        if (_challenge.NextGame is { } next)
            _games.EnterGame(next.GameModel, "daily_challenge");
        else
            Leave();
    }

    private bool TakeNewBoards()
    {
        var isFirst = _hasNewBoards;
        _hasNewBoards = false;
        return isFirst;
    }

    private void ShowBox() => ClaimBox().DoNotAwait(Log<DailyChallengeUIManager>.Instance);

    private async Task ClaimBox()
    {
        _hasBoxToShow = false;
        if (_isClaiming.Value)
            return;
        using var claim = _isClaiming.Begin(DailyChallengeManager.TellProgress);
        DailyChallengeTaxonomy.TrackRewardView("viewed");
        var box = _challenge.GetDailyChallengeMysteryBox();
        var isOpen = await _rewards.OpenWonBox(_challenge.GetDailyChallengeMysteryBox);
        if (isOpen)
            _challenge.MarkCompletionAsTold(box?.Claimable.Data.GrantedFromChallengeId);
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
