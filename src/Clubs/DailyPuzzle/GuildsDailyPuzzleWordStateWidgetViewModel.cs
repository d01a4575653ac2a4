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

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public void OnPressed()
    {
        if (ShouldShowWidget && !IsValid)
            Explain();
    }

    /// <summary>The first time, it explains itself.</summary>
    public void OnEvent(GuildsDailyPuzzleCurrentGuessChangedEvent eventData)
    {
        Update();
        var hasSeen = ModelRoot.GuildsDailyPuzzleUIManager.Seen.HasSeenInvalidWordStateTooltip;
        if (!ShouldShowWidget || IsValid || hasSeen.Value)
            return;
        hasSeen.Value = true;
        Explain();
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

    private void Explain()
    {
        InvalidWordTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(InvalidWordTooltip));
    }
}
