namespace Lexaloo.Clubs;

/// <summary>Says at the end of the row that is written whether its letters are a word.</summary>
public sealed class GuildsDailyPuzzleWordStateWidgetViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleCurrentGuessChangedEvent>
{
    private int _row;

    public bool ShouldShowWidget => Puzzle.IsGuessComplete && _row == Puzzle.CurrentGame.Guesses.Count;

    public bool IsValid => Puzzle.IsCurrentGuessValid;

    public TooltipData InvalidWordTooltip { get; private set; } = TooltipData.Hide;

    private bool IsUnexplained => ShouldShowWidget && !IsValid && !HasSeen.Value;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    private static Observable<bool> HasSeen => ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenInvalidWordStateTooltip;

    public void OnPressed()
    {
        if (!ShouldShowWidget || IsValid)
            return;
        ModelRoot.SoundSystem.OnAudioEvent("incorrectWord");
        Explain();
    }

    /// <summary>The first time, it explains itself.</summary>
    public void OnEvent(GuildsDailyPuzzleCurrentGuessChangedEvent eventData)
    {
        Update();
        if (IsUnexplained)
            ExplainOnce().DoNotAwait(Log<GuildsDailyPuzzleWordStateWidgetViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _row))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleCurrentGuessChangedEvent>(this);
        Events.Add<GuildsDailyPuzzleMovesUpdatedEvent>(Update);
        NotifyEverything();
    }

    private void Update()
    {
        NotifyPropertyChanged(nameof(ShouldShowWidget));
        NotifyPropertyChanged(nameof(IsValid));
    }

    /// <summary>While another hint is there, nobody would see it.</summary>
    private async Task ExplainOnce()
    {
        await ModelRoot.ActiveTooltipManager.WhenRoom;
        if (!this.IsAlive() || !IsUnexplained)
            return;
        HasSeen.Value = true;
        Explain();
    }

    private void Explain()
    {
        InvalidWordTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(InvalidWordTooltip));
    }
}
