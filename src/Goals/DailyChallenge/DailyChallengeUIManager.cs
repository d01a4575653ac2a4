/*
 * Leads the player through the daily challenge on screen. It registers a board mode, a deep link
 * handler and a source of reminders, and offers its card, popups and after-turn cell to the
 * features that ask for them. Rules and numbers stay in DailyChallengeManager; this class reads
 * them and chooses the next board, dialog or box. Tile, card and deep link all end in
 * StartDailyChallenge. Once a word has been shown, OnMoveShown takes over and goes on to the next
 * board, the box or the dialog that ends the day.
 */
using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Simulation;
using Lexaloo.Store;
using static Lexaloo.Game.LocalNotificationType.DailyChallengeNotificationType;

namespace Lexaloo.Goals;

/// <summary>Leads from board to board of the daily challenge, and to its box.</summary>
public sealed partial class DailyChallengeUIManager
    : InjectableBase,
        IDeepLinkHandler,
        IGamesListFeature,
        IGameModeFeature,
        IPopupSource,
        IAfterTurnFeature,
        ILocalNotificationProvider
{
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
    /// <summary>
    /// Without a connection no scene is offered for more boards, and the dialog at the end of the
    /// boards is another one.
    /// </summary>
    private readonly IReadOnlyObservable<bool> _isOnline;
    /// <summary>
    /// Makes the short pause between two boards in AdvanceToNextGame.
    /// </summary>
    private readonly ITaskDelayProvider _delays;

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
        // From here on others hold this manager and may call it, so the fields have to be set
        // above.
        links.RegisterDeepLinkHandler(DeepLinkHandler.DailyChallengeUIManager, this);
        reminders.RegisterProvider(LocalNotificationFeature.DailyChallenge, this);
        // The mode gets methods and lambdas instead of fixed values, because the answers change
        // from board to board. TakeNewBoards clears its flag as it answers, so a second asker
        // hears no.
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

    /// <summary>
    /// The manager is given neither the economy nor the scenes, so whether a scene can bring more
    /// boards goes in as an argument.
    /// </summary>
    public bool ShouldShowGameModeCard => _challenge.ShouldShowOnGamelist(CanWatchForBoards);

    public Knowledge IsDayKnown => _challenge.IsDayKnown;

    /// <summary>
    /// The first two need a board of the daily challenge on screen and a flag not yet set. The last
    /// asks for no board, so it can also hold elsewhere.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new("DailyChallengeFtue", () => IsOnBoard && !_challenge.HasSeenFtue, ShowFtue),
            new(
                "DailyChallengeTooltipFtue",
                () => IsOnBoard && !_challenge.HasSeenTooltipFtue,
                () =>
                {
                    GameEventBus.Instance.Dispatch(DailyChallengeTooltipFtueEvent.Instance);
                    // The flag is read after the dispatch: a subscriber that sets it during the
                    // call turns the answer to true. If nobody does, it stays false.
                    return _challenge.HasSeenTooltipFtue;
                }
            ),
            new(
                "DailyChallengeLimitReached",
                async () =>
                {
                    // Asked before the boards are known, HasLimitReached could speak of boards
                    // that are still on their way.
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
                            // Follows the same test as the button. With 0 points the cell says
                            // start and gives a hint; from the first point on it says play and
                            // shows the time that is left.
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

    /// <summary>
    /// Leave asks this before it goes back, so closing one of the dialogs over the games list
    /// doesn't take the player off that screen.
    /// </summary>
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
        // A waiting box comes before any board. The return also skips both counts below, so they
        // tell only of clicks that were meant for a board.
        if (_challenge.GetDailyChallengeMysteryBox() is not null)
        {
            ShowBox();
            return;
        }
        // Both counts come before EnterNextGame, which may wait for new boards and so find another
        // queue and another next board.
        DailyChallengeTaxonomy.TrackQueueSize(_challenge, context);
        DailyChallengeTaxonomy.TrackFeatureClick(_challenge, context);
        // Not awaited, so the tap returns at once. If there is no board after the wait,
        // ShowEndOfBoards offers a scene or says that the limit is reached.
        EnterNextGame("games_list", ShowEndOfBoards).DoNotAwait(Log<DailyChallengeUIManager>.Instance);
    }

    public Task WhenKnown(DeepLinkParameters parameters) => _challenge.WhenBoardsKnown();

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_challenge.IsEnabled);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        StartDailyChallenge(DailyChallengeSurfacingContext.Deeplink);
        // Box or board may still be on the way: the finished task says only that the start was
        // made.
        return Task.CompletedTask;
    }

    /// <summary>
    /// Finish speaks to a player who has begun, Reset to one who hasn't. The flag only goes into
    /// the count of the tap. Other types give null, and so no reminder.
    /// </summary>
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
                // Hangs on the closing of the dialog. Leave does nothing away from a board, so the
                // same dialog serves the popup, the games list and the end of a board.
                DailyChallengeTaxonomy.TrackOutOfContentDialog("clicked", "okay");
                Leave();
            }
        );
    }

    protected override void InitializeInternal()
    {
        // The interfaces only demand the OnEvent methods. These calls subscribe them, so another
        // event needs both.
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
                // Takes the way of a deep link instead of calling StartDailyChallenge, because a
                // tap may come before the player is logged in. The two flags ask for the
                // optimizations and the log-in first.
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
                // Counted without waiting for the link, so a tap counts even if the link leads
                // nowhere.
                DailyChallengeTaxonomy.TrackLocalNotifTapped(inProgress);
            },
        };

    private void ShowFtue()
    {
        ShowWelcomeDialog();
        // Marked as soon as the dialog is up and not when it closes, so quitting in between
        // doesn't bring it back.
        _challenge.MarkFtueAsSeen();
    }
}
