namespace Lexaloo.Solo;

/// <summary>
/// The climb: a ladder of opponents, its stars and prizes. When it comes, it shows what has happened since, one thing after
/// the other; whoever leaves ends that.
/// </summary>
public sealed partial class SoloChallengeLadderScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<SoloChallengeMiniLadderTabPressedEvent>,
        IEventSubscriber<SoloChallengeMiniLadderMasteryTooltipEvent>,
        IEventSubscriber<SoloChallengeSequencesUpdatedEvent>,
        IEventSubscriber<EnergyWalletTooltipDismissedEvent>,
        IEventSubscriber<NetStatusChangedEvent>
{
    private const float DefaultScrollDuration = 0.7f;

    private static readonly TimeSpan LookAround = TimeSpan.FromSeconds(0.5);
    private static readonly (int, int) Nowhere = (-1, -1);

    private bool _autostart;
    private readonly Observable<bool> _isPaying = new(false);
    private Task _playing = Task.CompletedTask;
    private bool _isLeaving;

    /// <summary>Where stars fly to.</summary>
    [Set]
    public Placement? MasteryProgressBarTransform { get; set; }

    [Set]
    public Box? StreakIconTransform { get; set; }

    /// <summary>They lie above all else, and are hidden until they fly.</summary>
    [Set]
    public List<Box?> FlyingStars { get; set; } = [];

    /// <inheritdoc cref="FlyingStars"/>
    [Set]
    public List<Box?> FlyingTickets { get; set; } = [];

    /// <summary>Where tickets fly from.</summary>
    [Set]
    public Placement? TicketWallet { get; set; }

    public SoloChallengeSequence SoloChallengeSequence { get; private set; } = null!;
    public string SequenceId => SoloChallengeSequence.Id.ToString(CultureInfo.InvariantCulture);
    public IReadOnlyList<SoloChallenge> SoloChallenges => SoloChallengeSequence.SoloChallenges;
    public bool HasTabs => SoloChallenges.Count > 1;
    public static bool HasTickets => Solo.IsSoloSeriesEnergyEnabled;
    public IReadOnlyList<ISection> SectionModels =>
        SoloChallengeUIManager.GetMiniLadderSections(ChallengeForSelectedTab);

    /// <summary>The section and the item in it to which the list goes now.</summary>
    public (int Section, int Item) ScrollParams { get; private set; } = Nowhere;
    public float ScrollDuration { get; private set; } = DefaultScrollDuration;
    public TooltipData MasteryTooltipData { get; private set; } = TooltipData.Hide;

    private static SoloChallengeUIManager Screens => ModelRoot.SoloChallengeUIManager;
    private static SoloChallengeManager Solo => ModelRoot.SoloChallengeManager;

    /// <summary>The player leaves or has left, perhaps for a board behind which the ladder still closes, or the game is ending.</summary>
    private bool IsGone =>
        !IsOpen
        || ModelRoot.Instance is null
        || _isPaying.Value
        || Screens.IsGoingToGame
        || ModelRoot.NavigationManager.IsNavigating.Value
        || ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Gameboard;

    private SoloChallenge? ChallengeForSelectedTab =>
        SoloChallenges.ElementAtOrDefault(Screens.CurrentTabSelectedIndex);

    /// <summary>The player has won them, and sees them fly to the bar of all stars, which counts them then.</summary>
    public int StarsToCome { get; private set; }

    /// <summary>From a goal to the bar of all stars.</summary>
    public async Task FlyStars(Placement from)
    {
        await Flights.Fly(FlyingStars, from, MasteryProgressBarTransform, StarsToCome);
        CountStars(toCome: 0);
    }

    /// <summary>From the wallet to the button that begins a game.</summary>
    /// <returns>Whether the player has stayed for it.</returns>
    public async Task<bool> FlyTickets(Placement? to, int count)
    {
        using (_isPaying.Begin())
            await Flights.Fly(FlyingTickets, TicketWallet, to, count);
        return !IsGone;
    }

    /// <summary>One game begins at a time: until then no tap asks for another, whoever the opponent is.</summary>
    public void Play(Func<Task> begin)
    {
        if (_playing.IsCompleted)
            (_playing = begin()).DoNotAwait(Log<SoloChallengeLadderScreenViewModel>.Instance);
    }

    public void OnEvent(SoloChallengeMiniLadderTabPressedEvent eventData)
    {
        Screens.CurrentTabSelectedIndex = eventData.MiniLadderTabIndex;
        NotifyPropertyChanged(nameof(SectionModels));
        // The band of stars has the ladder's colour.
        NotifyPropertyChanged(nameof(SoloChallengeSequence));
        if (ChallengeForSelectedTab is { } ladder && !SoloChallengeUIManager.GetIsChallengeLocked(ladder))
            ScrollToRelevantGoal(ladder);
    }

    public void OnEvent(SoloChallengeMiniLadderMasteryTooltipEvent eventData)
    {
        MasteryTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(MasteryTooltipData));
    }

    public void OnEvent(SoloChallengeSequencesUpdatedEvent eventData)
    {
        if (!LeavesWhenOver())
            Refresh();
    }

    public void OnEvent(EnergyWalletTooltipDismissedEvent eventData) => _energyWalletTooltipShowing.Value = false;

    public void OnEvent(NetStatusChangedEvent eventData) =>
        SoloChallengeTaxonomy.TrackConnectivityOnLadder(
            eventData.IsOnline,
            SoloChallengeManager.GetEventAndLevelString(SoloChallengeSequence)
        );

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Most players go on to a game.
        ModelRoot.DialogManager.PreloadDialog<StartOfGameSoloChallengeViewModel>();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeLadderNavigationRouteParameters way))
            return;
        if (way.SoloChallengeSequence is not { } sequence)
        {
            Log<SoloChallengeLadderScreenViewModel>.Error(
                "Invalid solo challenge sequence object passed via navigation params"
            );
            return;
        }
        (SoloChallengeSequence, _autostart) = (sequence, way.Autostart);
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(sequence.EventSection);
        ChooseLadder();
        Events.Add<SoloChallengeMiniLadderTabPressedEvent>(this);
        Events.Add<SoloChallengeMiniLadderMasteryTooltipEvent>(this);
        Events.Add<SoloChallengeSequencesUpdatedEvent>(this);
        Events.Add<GamesUpdatedEvent>(Refresh);
        Events.Add<EnergyWalletTooltipDismissedEvent>(this);
        Events.Add<NetStatusChangedEvent>(this);
        NotifyEverything();
        if (Screens.FromGLFtue)
            SoloChallengeTaxonomy.TrackFTUELadderViewed();
        // The way back from a board leads here, however long the player was there.
        if (!LeavesWhenOver())
            ShowNews().DoNotAwait(Log<SoloChallengeLadderScreenViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        ModelRoot.Instance?.SoloChallengeUIManager.FromGLFtue = false;
        _energyWalletTooltipShowing.Value = false;
        base.OnDestroyed();
    }

    /// <summary>The one that was just finished, while that wasn't seen; else the one to climb.</summary>
    private void ChooseLadder()
    {
        var last = SoloChallengeSequence.LatestCompletedLadder;
        Screens.CurrentTabSelectedIndex =
            last is not null && HasNews(last) ? last.LadderIndex : SoloChallengeSequence.LatestUnlockedLadderIndex;
        foreach (var ladder in SoloChallenges.Where(static ladder => ladder.IsChallengeCompleted))
        {
            if (
                ladder.LadderIndex != Screens.CurrentTabSelectedIndex
                && SoloChallengeUIManager.HasUnseenProgressCompletion(ladder)
            )
                Screens.MarkProgressCompletionSeenForGoal(ladder, ladder.LatestCompletedGoalIndex);
        }
        _shownLadder = Screens.CurrentTabSelectedIndex;
    }

    /// <summary>Whatever other devices have won is there already.</summary>
    private int FindStarsToCome()
    {
        var stars = Screens.TakeNewStars(SoloChallengeSequence);
        return ChallengeForSelectedTab is { } ladder && HasNews(ladder)
            ? Math.Clamp(stars, 0, SoloChallenge.StarsPerGoal)
            : 0;
    }

    private static bool HasNews(SoloChallenge ladder) =>
        SoloChallengeUIManager.HasUnseenProgressCompletion(ladder) || Screens.HasUnseenMasteryCompletion(ladder);

    private void CountStars(int toCome)
    {
        if (StarsToCome == toCome)
            return;
        StarsToCome = toCome;
        NotifyPropertyChanged(nameof(SoloChallengeSequence));
    }

    private bool LeavesWhenOver()
    {
        if (!SoloChallengeSequence.SequenceChallengeModel.IsExpired)
            return false;
        if (!_isLeaving)
            Leave().DoNotAwait(Log<SoloChallengeLadderScreenViewModel>.Instance);
        return _isLeaving = true;
    }

    private async Task Leave()
    {
        // Whoever is on his way to a game may stay here after all.
        while (this.IsAlive() && IsGone)
            await TaskUtil.Delay(LookAround);
        if (this.IsAlive())
            Screens.LeavesWhenOver(SoloChallengeSequence);
    }

    private void Refresh()
    {
        if (_isShowingNews.Value)
            return;
        NotifyEverything();
        // The last game's result may come only now.
        if (ChallengeForSelectedTab is { } ladder && HasNews(ladder))
            ShowNews().DoNotAwait(Log<SoloChallengeLadderScreenViewModel>.Instance);
    }

    private async Task AutostartGameFromDeeplinkIfNeeded()
    {
        if (!_autostart)
            return;
        _autostart = false;
        await Screens.PlayNext(SoloChallengeSequence, "deep_link");
    }

    private void ScrollToRelevantGoal(SoloChallenge ladder) =>
        ScrollToGoal(ladder, Screens.GetRelevantGoalIndex(ladder), DefaultScrollDuration);

    private void ScrollToGoal(SoloChallenge ladder, int goal, float duration)
    {
        (ScrollParams, ScrollDuration) = (
            ((int)MiniLadderSectionType.MiniLadderSection, ladder.Goals.Count - 1 - goal),
            duration
        );
        NotifyPropertyChanged(nameof(ScrollParams));
        ScrollParams = Nowhere;
    }
}
