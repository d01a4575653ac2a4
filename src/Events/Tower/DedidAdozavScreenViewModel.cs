using Brisko.Core.Tasks;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>The tower with its levels, the four cards of this one, and what the player has so far.</summary>
public sealed partial class DedidAdozavScreenViewModel
    : DialogViewModelBase,
        IKeptAfterError,
        IBackButtonHandler,
        IEventSubscriber<DedidAdozavChallengeEndedEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    private const int CardsOfLevel = 4;

    /// <summary>Beside the top one. The last of them may say how many others there are.</summary>
    private const int ShownFloors = 5;

    private const int FloorsAhead = 2;
    private const float BannerSeconds = 2.5f;
    private const string InfoPages = "ftue_config_dedid_adozav_info";

    /// <summary>So long the chosen chest alone says that something happens.</summary>
    private static readonly TimeSpan PatienceWithChest = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan BeforeOthers = TimeSpan.FromSeconds(0.7);
    private static readonly TimeSpan CheerTime = TimeSpan.FromSeconds(1.25);
    private static readonly TimeSpan AfterFlight = TimeSpan.FromSeconds(0.5);

    /// <summary>The player sees the answer piece by piece.</summary>
    private DedidAdozavUserGoalData _shown = new();

    private TowerCard[] _cards = [];

    /// <summary>Speaks of the climb as the player knows it, and goes when there is news.</summary>
    private DialogController? _question;

    private readonly Observable<bool> _isBusy = new(false);

    /// <summary>The tower closes as soon as the player has seen what he is looking at.</summary>
    private bool _isClosing;

    [Set, RequireField]
    public DedidAdozavGrandPrizeViewModel GrandPrize { get; set; } = null!;

    [Set, RequireField]
    public DedidAdozavCelebratoryMomentViewModel Moment { get; set; } = null!;

    public int CurrentLevel => _shown.CurrentLevel;

    public IReadOnlyList<TowerFloor> Floors
    {
        get
        {
            var top = _shown.NumberOfLevels;
            if (top < 1)
                return [];
            var highest = Math.Max(CurrentLevel + FloorsAhead, ShownFloors - 1);
            var between = top - 1 - highest;
            // One more floor takes no more room than saying so.
            if (between < 2)
                (highest, between) = (top - 1, 0);
            var levels = Enumerable
                .Range(0, Math.Min(between > 0 ? ShownFloors - 1 : ShownFloors, highest))
                .Select(below => highest - below)
                .Select(level => new TowerFloor(level, KindOf(level)));
            TowerFloor[] gap = between > 0 ? [new(between, TowerFloorKind.Gap)] : [];
            return [new(top, TowerFloorKind.Top), .. gap, .. levels];
        }
    }

    public IReadOnlyList<TowerCard> Cards => _cards;

    /// <summary>The cards come when the player has seen what waits at the top.</summary>
    public bool IsReady { get; private set; } = true;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> AccumulatedRewards { get; private set; } = [];

    public bool HasRewards => AccumulatedRewards.Count > 0;

    public long TimeLeft => Tower.TimeLeftSeconds;

    /// <summary>Says whether a card can end the climb, and until when none does.</summary>
    public string HintKey =>
        CurrentLevel == _shown.NumberOfLevels && CurrentLevel > 0 ? "tower_hint_top"
        : SafeUntil < CurrentLevel ? "tower_hint"
        : SafeUntil == CurrentLevel ? "tower_hint_safe"
        : SafeUntil < _shown.NumberOfLevels ? "tower_hint_protected"
        : "tower_hint_protected_top";

    public int SafeUntil => _shown.SafeUntil(_shown.ProtectedLevels);

    public string LeaveKey => HasRewards ? "tower_leave" : "tower_later";

    public bool CanLeave => !_isBusy.Value;

    private static DedidAdozavManager Tower => ModelRoot.DedidAdozavManager;

    private static DedidAdozavUIManager Flow => ModelRoot.DedidAdozavUIManager;

    /// <summary>Whoever was at the top sees what he has won there before he goes.</summary>
    public bool OnBackButton() => _isBusy.Value && Tower.UserGoalData is { CurrentLevel: 0 };

    public void OnCardPressed(int card)
    {
        if (!_isBusy.Value && _cards[card].CanOpen)
            Run(() => Open(card));
    }

    public void OnInfoButtonClicked()
    {
        DedidAdozavTaxonomy.TrackPlayerClicksInfoButton();
        ModelRoot.FTUEUIManager.ShowMultiPanelDialog(InfoPages);
    }

    /// <summary>Shows what waits there once more.</summary>
    public void OnGrandPrizeCellPressed()
    {
        if (!_isBusy.Value)
            Run(() => GrandPrize.PlayChestIntroAnimation(_shown.GrandPrizePreview));
    }

    /// <summary>Without any prizes the climb waits.</summary>
    public void OnLeavePressed()
    {
        if (_isBusy.Value)
            return;
        if (!HasRewards)
        {
            Close();
            return;
        }
        DedidAdozavTaxonomy.TrackPlayerClicksExitWithRewardsCta();
        _question = ModelRoot.DialogManager.SpawnDialogWithData<DedidAdozavExitWithRewardsDialogViewModel>(this);
    }

    /// <summary>The player is sure.</summary>
    public void OnLeave() => Run(Leave);

    /// <summary>The dialog after a card that has ended the climb.</summary>
    public void OnRescued() => Take(Tower.UserGoalData ?? _shown);

    public void OnGivenUp() => Close();

    public void OnEvent(DedidAdozavChallengeEndedEvent eventData)
    {
        _isClosing = true;
        GoOn();
    }

    /// <summary>A board that opens takes dialogs away at once, and the music would play on.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingToRoot(NavigationRoot.Gameboard))
            Close();
    }

    public override void WillClose()
    {
        base.WillClose();
        _isClosing = false;
        Flow.OnScreenClosed();
        ModelRoot.SoundSystem.OnAudioEvent("towerMusic", stopAudio: true, fadeTime: 0.5f);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(EventCarouselSection.DedidAdozavChallenge);
        ModelRoot.SoundSystem.OnAudioEvent("towerMusic");
        Take(Tower.UserGoalData ?? new());
        Events.Add<DedidAdozavChallengeEndedEvent>(this);
        Events.Add<WillNavigateEvent>(this);
        Events.Add<ChallengesUpdatedEvent>(FollowClimb);
        Events.Add<EventCarouselNeedsUpdateEvent>(FollowClimb);
        if (_shown.IsBust)
            AskForRescue();
        else if (CurrentLevel == 1)
            Run(Begin);
    }

    /// <summary>
    /// An answer was lost or late, or the player has gone on with another device. Else the next card would be one of another
    /// floor.
    /// </summary>
    private void FollowClimb()
    {
        if (_isBusy.Value || _isClosing || Tower.UserGoalData is not { } goal || StateOf(goal) == StateOf(_shown))
            return;
        _question?.Close();
        if (Tower.IsClimbing)
            ShowAnew();
        else
            Run(() => TakeHome(goal));
    }

    private TowerFloorKind KindOf(int level) =>
        level == CurrentLevel ? TowerFloorKind.Now
        : level < CurrentLevel ? TowerFloorKind.Done
        : _shown.SafeLevels.Contains(level) ? TowerFloorKind.Safe
        : TowerFloorKind.Above;

    private void Run(Func<Task> act) => RunAsync(act).DoNotAwait(Log<DedidAdozavScreenViewModel>.Instance);

    private async Task RunAsync(Func<Task> act)
    {
        using var way = _isBusy.Begin(GoOn);
        NotifyPropertyChanged(nameof(CanLeave));
        await act();
    }

    private async Task Begin()
    {
        DedidAdozavTaxonomy.TrackPlayerEntersLevel();
        IsReady = false;
        NotifyEverything();
        await GrandPrize.PlayChestIntroAnimation(_shown.GrandPrizePreview);
        Play("dedidAdozavLaddeScroll");
        IsReady = true;
        NotifyEverything();
        BeginTour();
    }

    private async Task Open(int card)
    {
        Play("dedidAdozavCardTap");
        HideHint();
        _cards = [.. _cards.Select(one => one with { CanOpen = false, IsOpening = one.Place == card })];
        NotifyPropertyChanged(nameof(Cards));
        var choice = Tower.Select(card);
        await Task.WhenAny(choice, TaskUtil.Delay(PatienceWithChest));
        if (await choice.WrapWithLoadingPage(ModelRoot.DialogManager) is not { } answer)
        {
            ShowError();
            return;
        }
        if (answer.CurrentLevel == 0)
            Flow.KeepUnseen(answer.Rewards);
        // A card that was drawn before stays drawn.
        card = answer.SelectedCard;
        Show(answer, card, chosen: card);
        Play("dedidAdozavLidOpen");
        Moment.Show(
            answer.IsBust ? DedidAdozavCelebratoryMomentManager.BustLocKeyId : answer.Celebration,
            (float)CheerTime.TotalSeconds
        );
        await TaskUtil.Delay(BeforeOthers);
        if (answer.IsBust)
        {
            DedidAdozavTaxonomy.TrackPlayerChoosesBust();
            _shown = answer;
            AskForRescue();
            return;
        }
        DedidAdozavTaxonomy.TrackPlayerChoosesReward(answer.CardsLevel, answer.Cards[card]);
        for (var other = 0; other < CardsOfLevel; other++)
            Show(answer, other, chosen: card);
        await TaskUtil.Delay(CheerTime - BeforeOthers);
        await Collect(card, answer);
        await TaskUtil.Delay(AfterFlight);
        if (answer.CurrentLevel == 0)
        {
            Play("dedidAdozavGrandPrizeLidOpen");
            await Flow.CheckForClubsOneClickJoinFlow();
            await TakeHome(answer);
            return;
        }
        await Flow.ShowInterstitialAfter(answer.CardsLevel);
        await Climb(answer);
    }

    private async Task Climb(DedidAdozavUserGoalData answer)
    {
        Play("dedidAdozavLevelUp");
        await Sink();
        var lowest = Floors[^1].Level;
        Take(answer);
        SinkFloors(lowest);
        DedidAdozavTaxonomy.TrackPlayerEntersLevel();
        if (CurrentLevel == _shown.SafeLevels.FirstOrDefault())
            Moment.Show(DedidAdozavCelebratoryMomentManager.SafeFloor, BannerSeconds);
        else if (CurrentLevel == _shown.NumberOfLevels)
            Moment.Show(DedidAdozavCelebratoryMomentManager.LastFloor, BannerSeconds);
        // The player needn't wait for it.
        Arrive().DoNotAwait(Log<DedidAdozavScreenViewModel>.Instance);
    }

    private async Task Arrive()
    {
        await Rise();
        EndTour();
    }

    private async Task Leave()
    {
        await Flow.CheckForClubsOneClickJoinFlow();
        if (await Tower.Complete(_shown.IsBust).WrapWithLoadingPage(ModelRoot.DialogManager) is { } answer)
            await TakeHome(answer);
        else
            ShowError();
    }

    private async Task TakeHome(DedidAdozavUserGoalData answer)
    {
        await Flow.ShowRewards(answer.Rewards, CurrentLevel);
        Close();
    }

    /// <summary>The player has seen it, and does the next thing, unless the tower has closed.</summary>
    private void GoOn()
    {
        NotifyEverything();
        if (_isBusy.Value || !IsOpen)
            return;
        if (!_isClosing)
        {
            FollowClimb();
            return;
        }
        _isClosing = false;
        Run(LeaveClosedTower);
    }

    /// <summary>Whoever has no connection is paid out by the back end.</summary>
    private async Task LeaveClosedTower()
    {
        var answer = await Tower.Complete(isBust: null).WrapWithLoadingPage(ModelRoot.DialogManager);
        if (answer is not null)
            await Flow.ShowRewards(answer.Rewards, CurrentLevel);
        Close();
        Flow.ShowEventEnded(answer is null ? HasRewards && !_shown.IsBust : answer.Rewards.Count > 0);
    }

    private void ShowError()
    {
        // Where only the answer was lost, what it said is known, and shows next.
        if (_isClosing || Tower.UserGoalData is { } goal && StateOf(goal) != StateOf(_shown))
            return;
        _question = Flow.ShowError();
        ShowAnew();
    }

    private void ShowAnew()
    {
        if (!Tower.IsClimbing)
        {
            Close();
            return;
        }
        Take(Tower.UserGoalData!);
        if (_shown.IsBust)
            AskForRescue();
    }

    private void Take(DedidAdozavUserGoalData goal)
    {
        _shown = goal;
        ShowRack(goal);
        CloseCards();
        NotifyEverything();
    }

    private static (long Climb, int Level, bool IsBust) StateOf(DedidAdozavUserGoalData goal) =>
        (goal.CurrentRunNumber, goal.CurrentLevel, goal.IsBust);

    /// <summary>Whoever was led elsewhere meanwhile is asked when he comes back.</summary>
    private void AskForRescue()
    {
        if (!_isClosing && this.IsAlive())
            _question = ModelRoot.DialogManager.SpawnDialogWithData<DedidAdozavDesperateBuyDialogViewModel>(this);
    }

    private void ShowRack(DedidAdozavUserGoalData goal) =>
        AccumulatedRewards = DedidAdozavPriorityRewardsProvider.GetPriorityOrderAccumulatedRewardsWithQuantities(
            goal.Rewards
        );

    private void Show(DedidAdozavUserGoalData answer, int card, int chosen)
    {
        if (answer.Cards.ElementAtOrDefault(card) is not { Id.Length: > 0 } held)
            return;
        _cards = [.. _cards.Select(static one => one with { IsOpening = false })];
        _cards[card] = new(card, held, card == chosen, CanOpen: false);
        NotifyPropertyChanged(nameof(Cards));
    }

    /// <summary>The card that has ended the climb stays open on its level.</summary>
    private void CloseCards()
    {
        var floor =
            CurrentLevel == _shown.NumberOfLevels ? TowerFloorKind.Top
            : SafeUntil >= CurrentLevel ? TowerFloorKind.Safe
            : TowerFloorKind.Now;
        _cards = new TowerCard[CardsOfLevel];
        for (var card = 0; card < CardsOfLevel; card++)
        {
            var held = _shown.CardsLevel == CurrentLevel ? _shown.Cards.ElementAtOrDefault(card) : null;
            var isEnd = held?.Id == DedidAdozavRewardWithQuantity.Bust;
            _cards[card] = new(card, isEnd ? held : null, isEnd, CanOpen: !isEnd && !_shown.IsBust, floor);
        }
    }

    /// <summary>A card goes on opening when the player has left, and he hears no more of it.</summary>
    private void Play(string sound)
    {
        if (IsOpen)
            ModelRoot.SoundSystem.OnAudioEvent(sound);
    }
}
