using System.Collections;
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads to the race, shows each step on the board, and opens the winner's box.</summary>
public sealed partial class DoziRodoUIManager
    : InjectableBase,
        IPostMoveFeature,
        IPopupSource,
        IDeepLinkHandler,
        IAfterTurnFeature,
        IResultFeature,
        ILocalNotificationProvider,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    /// <summary>So long the board waits for the back end. The step counts all the same.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private const int BannerPlace = 20;

    private readonly DoziRodoManager _race;
    private readonly DialogManager _dialogs;
    private readonly GameUIManager _games;
    private readonly NavigationManager _navigation;
    private readonly RewardsUIManager _rewards;
    private readonly LocalNotificationManager _reminders;
    private readonly FTUEUIManager _introductions;
    private readonly FtueFlagManager _flags;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private (long Race, int Steps) _shown;

    public DoziRodoUIManager(
        DoziRodoManager race,
        DialogManager dialogs,
        GameUIManager games,
        NavigationManager navigation,
        RewardsUIManager rewards,
        DeepLinkManager links,
        LocalNotificationManager reminders,
        FTUEUIManager introductions,
        FtueFlagManager flags,
        IReadOnlyObservable<bool> isOnline
    )
    {
        _isOnline = isOnline;
        (_race, _dialogs, _games, _navigation) = (race, dialogs, games, navigation);
        (_rewards, _reminders, _introductions, _flags) = (rewards, reminders, introductions, flags);
        reminders.RegisterProvider(LocalNotificationFeature.DoziRodo, this);
        links.RegisterDeepLinkHandler(DeepLinkHandler.DoziRodoUIManager, this);
        Init(race, dialogs, games, navigation, rewards, links, reminders, introductions, flags);
    }

    public int PostMovePlace => 20;

    public IEnumerable<PopupConfig> Popups =>
        [
            new("DoziRodoFtue", WhenKnown(() => _race.IsIntroductionDue), ShowIntroDialog, _race.ForgetIntroduction),
            new("DoziRodoResult", WhenKnown(() => HasUnseenResult), ShowResult),
        ];

    public bool HasUnseenResult => HasNewResult || HasEndToTell;

    private bool HasNewStep => _race.CurrentLeaderboard?.Id == _shown.Race && _race.Steps > _shown.Steps;

    private bool HasNewResult => _race is { IsChallengeActive: true, HasNewResult: true };

    /// <summary>The event may be over before the player has opened his box.</summary>
    private bool HasEndToTell => _race.LeftBox is { Id: var box } ? !_rewards.IsOnItsWay(box) : _race.HasLeftRace;

    /// <summary>Until the player knows how his race has ended he sees after each move where he is.</summary>
    public IEnumerable<AfterTurnBanner> GetAfterTurnBanners(bool isOnBoard) =>
        isOnBoard
        && _race is { IsATUXElementEnabled: true, IsChallengeActive: true }
        && (_race.CurrentRaceStatus == RaceStatus.InProgress || _race.HasNewResult)
            ? [new("Race", BannerPlace)]
            : [];

    /// <param name="source">Where the player comes from, for what is counted.</param>
    public DialogController? OpenRace(string source)
    {
        _race.FetchLeaderboard().DoNotAwait(Log<DoziRodoUIManager>.Instance);
        return _dialogs.SpawnDialogWithData<DoziRodoLeaderboardScreenViewModel>(source);
    }

    /// <summary>Whoever races for the first time is told how it goes.</summary>
    /// <returns>Ends when the race runs, or can't.</returns>
    public async Task StartRace()
    {
        if (!await _flags.IsIntroduced(FtueFlagType.DoziRodo).WrapWithLoadingPage(_dialogs))
            await ShowFTUEDialog().UntilClosed();
        var banner = _dialogs.SpawnDialogWithData<DoziRodoStartRaceBannerDialogViewModel>();
        var welcome = await _race.StartRace();
        if (banner is not null)
        {
            await banner.WhenLoadComplete;
            var view = banner.Dialog?.Get<DoziRodoStartRaceBannerDialogViewModel>();
            if (welcome is not null)
                view?.MarkRaceReadyToStart();
            else
                view?.Close();
            // What lies below it is as it stays when it comes in sight again.
            await Task.WhenAny(banner.WhenAnimatingOut, banner.WhenClosed);
        }
        // Who comes too late is told so by the screen behind it, which also shows a race of which only the answer was lost.
        if (welcome is null && _race is { IsChallengeActive: true, CurrentRaceStatus: not RaceStatus.InProgress })
            _dialogs.SpawnStandardErrorDialog();
        if (welcome is { Count: > 0 })
            await _rewards.ShowRewards(welcome);
    }

    /// <summary>Whoever has won shortly before gets his box.</summary>
    public void ShowEventEnded()
    {
        if (_race.LeftBox is not null)
        {
            OpenBox(() => _race.LeftBox).DoNotAwait(Log<DoziRodoUIManager>.Instance);
            return;
        }
        _dialogs.SpawnStandardDialog(_race.HasLeftRace ? "RaceOverOnTheWay" : "RaceOver");
        _race.ForgetLeftRace();
    }

    public DialogController? ShowFTUEDialog()
    {
        return _introductions.ShowSinglePanelDialog(
            "dozi_rodo_single_panel_ftue",
            new FTUECallbacks
            {
                OnViewed = DoziRodoTaxonomy.TrackFTUEView,
                OnContinue = End,
                OnClose = End,
            }
        );

        void End()
        {
            DoziRodoTaxonomy.TrackFTUEDismiss();
            _flags.SetFtueFlagData(FtueFlagType.DoziRodo, FtueFlagState.FtueComplete);
        }
    }

    /// <summary>To one in which steps are made.</summary>
    public void RedirectToGame()
    {
        if (_games.FindNextGame(except: null, DoziRodoManager.IsValidGameType) is { } game)
            _games.EnterGame(game, "dozi_rodo");
        else
            _navigation.NavigateToNewGame();
    }

    /// <returns>Ends when the player has seen what was in it.</returns>
    public Task OpenBox() => OpenBox(() => _race.UnclaimedBox);

    public Task WhenKnown(DeepLinkParameters parameters) => _race.WhenEventsKnown;

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        HasEndToTell ? LinkGoal.Here : LinkGoal.ElsewhereIf(_race.IsChallengeActive);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        OpenFromReminder();
        return Task.CompletedTask;
    }

    /// <summary>Steps from before count as shown. A race that has just begun may have no number for a moment.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (_race.CurrentLeaderboard is { Id: > 0 and var race } && race != _shown.Race)
            _shown = (race, _race.Steps);
        Remind();
    }

    /// <summary>There the player sees his place, and the others go on without telling.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (
            eventData.ToNavRoute.RouteName is NavigationRoute.Games or NavigationRoute.Events
            && _race is { IsChallengeActive: true, CurrentRaceStatus: RaceStatus.InProgress }
        )
            _race.FetchLeaderboard().DoNotAwait(Log<DoziRodoUIManager>.Instance);
    }

    public IEnumerator? ShowAfterMove(GameboardViewModel board) =>
        _race.IsChallengeActive
        // The step that wins may be known before the board comes to this.
        && (
            _race.CurrentRaceStatus == RaceStatus.InProgress
            || _race.CurrentRaceStatus == RaceStatus.RaceEnded && HasNewStep
        )
        && board.Game is { } game
        && DoziRodoManager.IsValidGameType(game.GameType)
        && game.LastTurnOfLocalPlayer is { } move
        && move.Points >= _race.CurrentTierData?.MoveThreshold
            ? ShowStep()
            : null;

    protected override Task DoLogin()
    {
        SessionEvents.Add<ChallengesUpdatedEvent>(this);
        SessionEvents.Add<RescheduleLocalNotificationsEvent>(this);
        SessionEvents.Add<WillNavigateEvent>(this);
        Remind();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => (_shown, _remindedOf) = (default, 0);

    private IEnumerator ShowStep()
    {
        var patience = TaskUtil.Delay(Patience);
        yield return Wait.Until(() => HasNewStep || patience.IsCompleted || !_isOnline.Value);
        if (!HasNewStep)
            yield break;
        _shown = (_race.CurrentLeaderboard!.Id, _race.Steps);
        var step = _dialogs.SpawnDialogWithData<DoziRodoDooberWidgetViewModel>();
        yield return Wait.Until(() => step.IsNullOrClosed());
    }

    private Func<Task<bool>> WhenKnown(Func<bool> shouldShow) =>
        async () =>
        {
            await Task.WhenAll(WhenInitialized, _race.WhenEventsKnown);
            return shouldShow();
        };

    private DialogController? ShowIntroDialog()
    {
        var dialog = _dialogs.SpawnStandardDialog(
            "RaceIntroduction",
            () =>
            {
                DoziRodoTaxonomy.TrackIntroDialogClick();
                OpenRace("dozi_rodo_intro_dialog");
            },
            DoziRodoTaxonomy.TrackIntroDialogOptOut,
            texts:
            [
                (
                    "time",
                    LocTimeUtils.GetLocalizedTimeIntervalText(_race.DoziRodoChallengeModel!.TimeLeftSeconds, false)
                ),
            ]
        );
        if (dialog is not null)
        {
            DoziRodoTaxonomy.TrackIntroDialogView();
            _race.MarkIntroductionAsSeen();
        }
        return dialog;
    }

    private Task OpenBox(Func<MysteryBoxModel?> find) =>
        _rewards.OpenWonBox(find, new RewardsShow { CongratulationsId = "race_claim" });

    private bool ShowResult()
    {
        if (HasNewResult)
            return OpenRace("dozi_rodo_results_dialog") is not null;
        ShowEventEnded();
        return true;
    }
}
