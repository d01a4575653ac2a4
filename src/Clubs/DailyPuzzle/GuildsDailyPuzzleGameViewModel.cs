namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day in the games list.</summary>
public sealed class GuildsDailyPuzzleGameViewModel : ViewModelBase, IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(Puzzle.TimeLeftSeconds, 1) ?? "";

    public bool IsEndingSoon => Puzzle.IsEndingSoon;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public void OnPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackGameListClick();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Puzzle.Times.FollowCountdown(Puzzle.TimeLeftSeconds);
        NotifyEverything();
    }
}
