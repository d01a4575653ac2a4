namespace Lexaloo.Solo;

// The stars come one after the other, then the wins are counted.
public sealed partial class EndOfGameSoloChallengeViewModel
{
    private const float StarSeconds = 0.6f;
    private const float StreakSeconds = 0.8f;
    private const float RingSeconds = 1;
    private const float FlameSeconds = 0.5f;

    private Sequence? _sequence;

    /// <summary>Those that may be won, in their order.</summary>
    [Set, RequireField]
    public Placement[] MasteryStars { get; set; } = [];

    /// <summary>They lie above all else, and are hidden until they fly from the wallet to the button.</summary>
    [Set]
    public List<Box?> FlyingTickets { get; set; } = [];

    /// <summary>Goes round the flame while the row of wins is full.</summary>
    [Set, RequireField]
    public Placement StreakRing { get; set; } = null!;

    /// <summary>Burns as long, above the grey one.</summary>
    [Set, RequireField]
    public Placement LitFlame { get; set; } = null!;

    [Set]
    public Placement? TicketWallet { get; set; }

    [Set]
    public Placement? PlayButton { get; set; }

    /// <summary>The next game is the first that takes a ticket.</summary>
    public TooltipData EnergyFtueTooltip { get; private set; } = TooltipData.Hide;

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        GameEventBus.Instance.Dispatch(new EndOfGameShownEvent(_simulation!));
        _sequence = new Sequence();
        foreach (var (index, star) in MasteryStars.Take(CurrentStars).Index())
        {
            _sequence
                .CallAt(index * StarSeconds, () => ShowStar(star, index))
                .Insert(index * StarSeconds, star.ScaleTo(1, StarSeconds).Ease(Ease.OutElastic).From(0f));
        }
        if (CurrentStreak != PreviousStreak)
            _sequence.Append(Tweens.Value(() => ShownStreak, ShowStreak, CurrentStreak, StreakSeconds));
        var hasFullStreak = CurrentStreak >= MaxStreak;
        if (HasStreak && hasFullStreak != HadFullStreak)
        {
            var size = hasFullStreak ? 1 : 0;
            _sequence.Append(StreakRing.ScaleTo(size, RingSeconds)).Join(LitFlame.ScaleTo(size, FlameSeconds));
        }
        _sequence.WhenComplete(() => ShowHints().DoNotAwait(Log<EndOfGameSoloChallengeViewModel>.Instance));
    }

    private bool HadFullStreak => PreviousStreak >= MaxStreak;

    protected override void OnDestroyed()
    {
        _sequence?.Kill();
        Sequence?.SequenceChallengeModel.LastSeenStreakLevel = Sequence
            .SequenceChallengeModel
            .StreakRevampCurrentStreakLevel
            ?? 0;
        base.OnDestroyed();
    }

    private static void ShowStar(Placement star, int index)
    {
        star.Object.Active = true;
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent($"star{index + 1}");
    }

    private void ShowStreak(int wins)
    {
        ShownStreak = wins;
        NotifyPropertyChanged(nameof(StreakFillAmount));
        NotifyPropertyChanged(nameof(StreakCopy));
    }

    /// <summary>What the player meets here for the first time.</summary>
    private async Task ShowHints()
    {
        if (Sequence is { } sequence)
            await ModelRoot.SoloChallengeUIManager.ShowStreaksDialogFtue(sequence);
        if (!HasCost || !ModelRoot.SoloChallengeUIManager.TakeFirstSightOfTickets())
            return;
        EnergyFtueTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(EnergyFtueTooltip));
        GameEventBus.Instance.Dispatch(SoloChallengeEnergyTooltipFtueEvent.Instance);
        SoloChallengeTaxonomy.TrackMiniLaddersFTUEOverlay();
    }
}
