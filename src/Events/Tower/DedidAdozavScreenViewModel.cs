using Brisko.Core.Tasks;

namespace Lexaloo.Events;

/// <summary>The tower with its levels, the four cards of this one, and what the player has so far.</summary>
public sealed class DedidAdozavScreenViewModel : DialogViewModelBase
{
    private const int CardsOfLevel = 4;

    /// <summary>Beside the top one.</summary>
    private const int ShownFloors = 5;

    private const int FloorsAhead = 2;

    private static readonly TimeSpan BeforeOthers = TimeSpan.FromSeconds(0.7);
    private static readonly TimeSpan BeforeClimb = TimeSpan.FromSeconds(1.3);

    /// <summary>The player sees the answer piece by piece.</summary>
    private DedidAdozavUserGoalData _shown = new();

    private TowerCard[] _cards = [];
    private bool _isBusy;

    public int CurrentLevel => _shown.CurrentLevel;

    public IReadOnlyList<TowerFloor> Floors
    {
        get
        {
            var top = _shown.NumberOfLevels;
            if (top < 1)
                return [];
            var highest = Math.Clamp(CurrentLevel + FloorsAhead, Math.Min(ShownFloors, top - 1), top - 1);
            var levels = Enumerable.Range(0, Math.Min(ShownFloors, top - 1)).Select(below => highest - below);
            return [new(top, TowerFloorKind.Top), .. levels.Select(level => new TowerFloor(level, KindOf(level)))];
        }
    }

    public IReadOnlyList<TowerCard> Cards => _cards;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> AccumulatedRewards => _shown.Rewards;

    public bool HasRewards => AccumulatedRewards.Count > 0;

    public long TimeLeft => Tower.ChallengeModel?.TimeLeftSeconds ?? 0;

    /// <summary>Says whether a card can end the climb.</summary>
    public string HintKey =>
        CurrentLevel == _shown.NumberOfLevels && CurrentLevel > 0 ? "tower_hint_top"
        : IsSafe ? "tower_hint_safe"
        : "tower_hint";

    public string LeaveKey => HasRewards ? "tower_leave" : "tower_later";

    public bool CanLeave => !_isBusy;

    private static DedidAdozavManager Tower => ModelRoot.DedidAdozavManager;

    private static DedidAdozavUIManager Flow => ModelRoot.DedidAdozavUIManager;

    private bool IsSafe => CurrentLevel == 1 || _shown.IsProtected || _shown.SafeLevels.Contains(CurrentLevel);

    public void OnCardPressed(int card)
    {
        if (!_isBusy && _cards[card].CanOpen)
            Run(() => Open(card));
    }

    /// <summary>Without any prizes the climb waits.</summary>
    public void OnLeavePressed()
    {
        if (_isBusy)
            return;
        if (HasRewards)
            ModelRoot.DialogManager.SpawnStandardDialog("TowerLeave", () => Run(Leave));
        else
            Close();
    }

    /// <summary>The dialog after a card that has ended the climb.</summary>
    public void OnRescued()
    {
        _shown = Tower.UserGoalData ?? _shown;
        CloseCards();
        NotifyEverything();
    }

    public void OnGivenUp() => Close();

    public override void WillClose()
    {
        base.WillClose();
        Flow.OnScreenClosed();
        ModelRoot.SoundSystem.OnAudioEvent("towerMusic", stopAudio: true, fadeTime: 0.5f);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.SoundSystem.OnAudioEvent("towerMusic");
        _shown = Tower.UserGoalData ?? new();
        CloseCards();
        NotifyEverything();
        if (_shown.IsBust)
            AskForRescue();
    }

    private TowerFloorKind KindOf(int level) =>
        level == CurrentLevel ? TowerFloorKind.Now
        : level < CurrentLevel ? TowerFloorKind.Done
        : _shown.SafeLevels.Contains(level) ? TowerFloorKind.Safe
        : TowerFloorKind.Above;

    private void Run(Func<Task> act)
    {
        _isBusy = true;
        Guarded().DoNotAwait(Log<DedidAdozavScreenViewModel>.Instance);

        async Task Guarded()
        {
            try
            {
                NotifyPropertyChanged(nameof(CanLeave));
                await act();
            }
            finally
            {
                _isBusy = false;
                NotifyEverything();
            }
        }
    }

    private async Task Open(int card)
    {
        Play("dedidAdozavCardTap");
        if (await Tower.Select(card) is not { } answer)
        {
            ShowError();
            return;
        }
        // A card that was drawn before stays drawn.
        card = answer.SelectedCard;
        Show(answer, card, chosen: card);
        Play("dedidAdozavLidOpen");
        await TaskUtil.Delay(BeforeOthers);
        if (answer.IsBust)
        {
            _shown = answer;
            AskForRescue();
            return;
        }
        for (var other = 0; other < CardsOfLevel; other++)
            Show(answer, other, chosen: card);
        Play("dedidAdozavRewardCount");
        await TaskUtil.Delay(BeforeClimb);
        _shown = answer;
        if (answer.CurrentLevel == 0)
        {
            Play("dedidAdozavGrandPrizeLidOpen");
            await Flow.CheckForClubsOneClickJoinFlow();
            await Flow.ShowRewards(answer.Rewards);
            Close();
            return;
        }
        Play("dedidAdozavLevelUp");
        CloseCards();
    }

    private async Task Leave()
    {
        Play("dedidAdozavExitWithRewardsChoose");
        await Flow.CheckForClubsOneClickJoinFlow();
        if (await Tower.Complete() is not { } answer)
        {
            ShowError();
            return;
        }
        await Flow.ShowRewards(answer.Rewards);
        Close();
    }

    private void ShowError()
    {
        Flow.ShowError();
        if (!Tower.IsClimbing)
        {
            Close();
            return;
        }
        _shown = Tower.UserGoalData!;
        CloseCards();
    }

    private void AskForRescue() =>
        ModelRoot.DialogManager.SpawnDialogWithData<DedidAdozavDesperateBuyDialogViewModel>(this);

    private void Show(DedidAdozavUserGoalData answer, int card, int chosen)
    {
        if (answer.Cards.ElementAtOrDefault(card) is not { Id.Length: > 0 } held)
            return;
        _cards = [.. _cards.Select(static one => one with { CanOpen = false })];
        _cards[card] = new(card, held, card == chosen, CanOpen: false);
        NotifyPropertyChanged(nameof(Cards));
    }

    /// <summary>The card that has ended the climb stays open on its level.</summary>
    private void CloseCards()
    {
        _cards = new TowerCard[CardsOfLevel];
        for (var card = 0; card < CardsOfLevel; card++)
        {
            var held = _shown.CardsLevel == CurrentLevel ? _shown.Cards.ElementAtOrDefault(card) : null;
            var isEnd = held?.Id == DedidAdozavRewardWithQuantity.Bust;
            _cards[card] = new(card, isEnd ? held : null, isEnd, CanOpen: !isEnd && !_shown.IsBust);
        }
    }

    private static void Play(string sound) => ModelRoot.SoundSystem.OnAudioEvent(sound);
}
