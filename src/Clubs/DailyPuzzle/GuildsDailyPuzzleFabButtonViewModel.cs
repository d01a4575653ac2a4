/*
 * Drives the puzzle button and its weekly streak in the club. It keeps no state: the properties
 * read the manager, and a game update notifies them all. HandleModelRootReady initializes it and
 * subscribes to the events.
 */
namespace Lexaloo.Clubs;

/// <summary>Leads from the club's talk to the puzzle of the day, or to how it went. It pulses while it waits.</summary>
public sealed class GuildsDailyPuzzleFabButtonViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsDailyPuzzleGameUpdatedEvent>,
        IEventSubscriber<GuildsScreenReachedEvent>
{
    public bool IsShown => Puzzle.CanPlay;

    public bool IsWaiting => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen;

    /// <summary>
    /// Completed comes first, so a finished puzzle doesn't show as expiring in its last hours.
    /// </summary>
    public DailyPuzzleFabButtonState FabButtonState =>
        Puzzle.IsPuzzleCompleteAndNotExpired ? DailyPuzzleFabButtonState.Completed
        : Puzzle.IsEndingSoon ? DailyPuzzleFabButtonState.Expiring
        : DailyPuzzleFabButtonState.Normal;

    public long TimeRemaining => Puzzle.TimeLeftSeconds;

    /// <summary>The word of the hour is over sooner, and comes first.</summary>
    public bool ShouldAnimate =>
        IsWaiting && ModelRoot.OneWordManager is { IsEnabled: false } or { State.Value: OneWordState.Played };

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

    /// <summary>
    /// The pulse also depends on OneWordManager, so it is read again when the screen is reached,
    /// without waiting for a puzzle update.
    /// </summary>
    public void OnEvent(GuildsScreenReachedEvent eventData) => NotifyPropertyChanged(nameof(ShouldAnimate));

    /// <summary>
    /// Runs once the model root is there, since the properties read their managers from it.
    /// </summary>
    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(this);
        Events.Add<GuildsScreenReachedEvent>(this);
        NotifyEverything();
    }
}
