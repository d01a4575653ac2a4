namespace Lexaloo.Clubs;

/// <summary>Leads from the club's talk to the puzzle of the day, or to how it went. A dot says that it waits.</summary>
public sealed class GuildsDailyPuzzleFabButtonViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>
{
    public bool IsShown => Puzzle.CanPlay;

    public bool IsWaiting => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen;

    public IReadOnlyList<PuzzleDayLook> Week => PuzzleWeek.Of(Puzzle.Streaks);

    public int WeeklyStreak => Puzzle.Streaks.WeeklyStreak ?? 0;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public void OnWeeklyStreakInfoButtonPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackWeeklyStreakButtonClick();
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleWeeklyStreakDialogViewModel>();
    }

    public void OnPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackHubFabClick();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    public void OnEvent(GuildsDailyPuzzleGameUpdatedEvent eventData) => NotifyEverything();

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        NotifyEverything();
    }
}
