namespace Lexaloo.Clubs;

/// <summary>The day's puzzle on the events tab. Once it is over, it leads to how it went.</summary>
public sealed class GameModeClubsDailyPuzzleCardViewModel : GameModeCardViewModel
{
    public override string Status =>
        LocMain.Text(
                // The next one is there, though the game may not have it yet.
                Puzzle.HasPuzzleExpired
                    ? "puzzle_mode_new"
                : Puzzle.WaitsForClub && TimeLeft == 0 ? "puzzle_mode_club_only"
                : Puzzle.WaitsForClub ? "puzzle_mode_waits"
                : IsDone ? "puzzle_mode_done"
                : "puzzle_mode_left",
            LocTimeUtils.GetLocalizedTimeIntervalText(TimeLeft, false)
        );

    public long TimeLeft => Puzzle.SecondsToShow;

    /// <summary>A tap may do so at once.</summary>
    public bool JoinsClub => Puzzle.WaitsForClub;

    public bool HasGift => Puzzle.WaitsForClub && ModelRoot.GuildsDailyPuzzleUIManager.HasJoinGift;

    /// <summary>What members can win for their club, and then what they have won.</summary>
    public int Trophies =>
        !ModelRoot.GuildsManager.IsInGuild ? 0
        : IsDone ? ModelRoot.GuildsDailyPuzzleUIManager.GetWonTrophies(Puzzle.CurrentGame)
        : Puzzle.CurrentGame.BestPrize(EconomyManager.GuildsTrophy);

    public bool HasTrophies => Trophies > 0;

    /// <summary>A member's days in a row.</summary>
    public int Streak => ModelRoot.GuildsManager.IsInGuild ? Puzzle.Streaks.LongTermStreak ?? 0 : 0;

    public bool HasStreak => Streak > 0;

    public bool HasClubLine => HasTrophies || HasStreak;

    public override bool IsDone => Puzzle.IsPuzzleCompleteAndNotExpired;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    public override void OnCardClicked()
    {
        GuildsDailyPuzzleTaxonomy.TrackGameModeCardClick(
            CardData.CardIndex + 1,
            Puzzle.WaitsForClub ? "locked"
                : Puzzle.IsEndingSoon ? "ending_soon"
                : ModelRoot.GuildsManager.IsInGuild ? "unlocked"
                : "nonclub_available",
            1 + (ModelRoot.Find<IGamesListManager>()?.GetIndexOfSectionType(GamesListSectionType.GameMode) ?? -1),
            ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName
        );
        if (Puzzle.WaitsForClub)
            ModelRoot.GuildsDailyPuzzleUIManager.OpenInClub();
        else
            ModelRoot.GuildsDailyPuzzleUIManager.Open();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(NotifyEverything);
        Events.Add<GuildsDailyPuzzleShowGameListCellFtue>(ShowHintWhereSeen);
    }
}
