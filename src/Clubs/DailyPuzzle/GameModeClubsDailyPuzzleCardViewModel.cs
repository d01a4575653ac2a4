namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day among what there is each day.</summary>
public sealed class GameModeClubsDailyPuzzleCardViewModel
    : GameModeCardViewModel,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    public override string Status => LocMain.Text(IsDone ? "puzzle_mode_done" : "puzzle_mode_body");

    public override bool IsDone => !Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen;

    public override bool IsNew => Puzzle.IsNews;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public override void OnCardClicked() => ModelRoot.GuildsDailyPuzzleUIManager.Open();

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
    }
}
