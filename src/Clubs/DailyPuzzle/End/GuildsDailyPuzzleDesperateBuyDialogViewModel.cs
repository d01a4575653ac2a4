namespace Lexaloo.Clubs;

/// <summary>Offers one more row for a puzzle that was lost. Closing it declines, unless the row is being paid.</summary>
public sealed class GuildsDailyPuzzleDesperateBuyDialogViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    public int Price => Puzzle.DesperateBuyCoinCost;

    public int Streak => Puzzle.CurrentGame.Streak;

    public bool HasStreak => Streak > 0;

    /// <summary>The row is lost with the day.</summary>
    public long TimeLeft => Puzzle.TimeLeftSeconds;

    public bool IsEndingSoon => Puzzle.IsEndingSoon;

    public bool IsWaiting { get; private set; }

    public AssetRef<object>? StreakImage => ModelRoot.StreaksUIManager.GetDailyPuzzleImageForStreak(Streak);

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public void OnBuyPressed()
    {
        if (IsWaiting)
            return;
        GuildsDailyPuzzleTaxonomy.TrackDesperateBuyDialogClick("buy");
        Buy().DoNotAwait(Log<GuildsDailyPuzzleDesperateBuyDialogViewModel>.Instance);
    }

    public void OnClosePressed()
    {
        if (IsWaiting)
            return;
        GuildsDailyPuzzleTaxonomy.TrackDesperateBuyDialogClick("dismiss");
        Puzzle.GiveUp();
        Close();
    }

    public bool OnBackButton()
    {
        OnClosePressed();
        return true;
    }

    /// <summary>The day may end meanwhile, or the row come without an answer.</summary>
    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(IsEndingSoon));
        if (!Puzzle.ShouldOfferDesperateBuy)
            Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GuildsDailyPuzzleTaxonomy.TrackDesperateBuyDialogViewed();
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        NotifyEverything();
    }

    private async Task Buy()
    {
        IsWaiting = true;
        NotifyEverything();
        var answer = await Puzzle.ApplyDesperateBuyAsync();
        IsWaiting = false;
        if (!this.IsAlive())
            return;
        NotifyEverything();
        // Without an answer, or with too few coins, the offer stays.
        if (answer == PuzzleAnswer.Lost)
            ModelRoot.DialogManager.SpawnFailureDialog(Puzzle.IsKnown);
        if (answer is PuzzleAnswer.Lost or PuzzleAnswer.Unpaid)
            return;
        if (answer == PuzzleAnswer.Done)
            GuildsDailyPuzzleTaxonomy.TrackDesperateBuyExtraRowViewed();
        Close();
    }
}
