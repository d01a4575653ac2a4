/*
 * Keeps no state of its own: each property reads the puzzle manager afresh, and a
 * GuildsDailyPuzzleGameUpdatedEvent makes the cell show the new values.
 */
namespace Lexaloo.Clubs;

/// <summary>The puzzle of the day in the games list.</summary>
public sealed class GuildsDailyPuzzleGameViewModel : HintedCellViewModel
{
    /// <summary>Members see what they can win, and for how long they have kept it up.</summary>
    public bool ShouldShowRewards => ModelRoot.GuildsManager.IsInGuild && NumberOfTrophies > 0;

    /// <summary>
    /// The prize for the most stars in the table, or 0 without a line for it. At 0 the rewards stay
    /// hidden, even where there are club coins.
    /// </summary>
    public int NumberOfTrophies => Puzzle.CurrentGame.BestPrize(EconomyManager.GuildsTrophy);

    public int NumberOfClubCoins => Puzzle.CurrentGame.BestPrize(EconomyManager.GuildsCoin);

    public int Streak => Puzzle.Streaks.LongTermStreak ?? 0;

    public bool ShouldShowStreak => Streak > 0;

    /// <summary>
    /// By the server's clock at the moment of reading, and 0 once the puzzle is over.
    /// </summary>
    public long TimeLeft => Puzzle.TimeLeftSeconds;

    public bool IsEndingSoon => Puzzle.IsEndingSoon;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public void OnPressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackGameListClick();
        ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(NotifyEverything);
        Events.Add<GuildsDailyPuzzleShowGameListCellFtue>(ShowHintWhereSeen);
        // A cell that is initialized again doesn't count as another view.
        if (!IsInitialized)
            GuildsDailyPuzzleTaxonomy.TrackGameListView();
        NotifyEverything();
    }
}
