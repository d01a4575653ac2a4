/*
 * Tells how a finished puzzle went and offers to share it, join a club or leave.
 * InitializeInternal takes the game from the arguments and gives up without a valid one. The
 * properties are worked out anew from that game and the managers whenever they are read, so a
 * GuildsDailyPuzzleGameUpdatedEvent only has to notify them. OnJoinPressed runs Join, which closes
 * the dialog and navigates to the club or the list of clubs.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

/// <summary>How today's puzzle went, what it has brought, and whom to tell of it.</summary>
public sealed class GuildsDailyPuzzleResultViewModel : DialogViewModelBase
{
    private const int RowsWithoutClub = 3;

    /// <summary>
    /// Starts out completed so that the first tap passes; while a join runs, further taps are
    /// ignored.
    /// </summary>
    private Task _joining = Task.CompletedTask;
    private GuildsDailyPuzzleGameModel? _game;
    /// <summary>
    /// Picked once at the start, so the club that JoinText names is the one that Join asks for.
    /// </summary>
    private GuildModel? _offered;

    public bool IsWon => Game.State == GuildsDailyPuzzleGameState.Win;

    public LocKey TitleKey => LocMain.Key(IsWon ? "puzzle_won" : "puzzle_lost");

    public bool HasSecondStar => Game.StarsEarned >= 2;

    public bool HasThirdStar => Game.StarsEarned >= 3;

    public string Word => Game.Word;

    public int Points => Puzzle.GetScoreForWordOnRow(Word, Game.CurrentActiveRowIndex, Game);

    /// <summary>As the club would see them. Whoever has none sees the offer of one below the last few.</summary>
    public IEnumerable<string> Rows =>
        Game.Guesses.TakeLast(CanJoin ? RowsWithoutClub : int.MaxValue).Select(guess => PuzzleSquares.Of(guess, Word));

    public int Streak => Puzzle.Streaks.LongTermStreak ?? 0;

    public bool HasStreak => Streak > 0;

    /// <summary>The next number of days in a row that brings coins.</summary>
    public int NextGift => Puzzle.Streaks.LongTermStreakMilestones?.FirstOrDefault() ?? 0;

    public bool HasNextGift => IsWon && ModelRoot.GuildsManager.IsInGuild && NextGift > 0;

    public int Trophies => ModelRoot.GuildsDailyPuzzleUIManager.GetWonTrophies(Game);

    /// <summary>Who played without a club has won nothing for the one that he has joined since.</summary>
    public int ClubCoins =>
        Puzzle.HasPlayedForClub ? Game.PrizeFor($"{Game.StarsEarned}", EconomyManager.GuildsCoin) : 0;

    public bool HasPrize => Trophies > 0;

    public bool HasJoinGift => ModelRoot.GuildsDailyPuzzleUIManager.HasJoinGift;

    public bool CanShare => Puzzle.HasPlayedForClub && ModelRoot.GuildsDailyPuzzleUIManager.CanShareResultWithClub;

    /// <summary>
    /// The stored value must reach this game's end, so one from a puzzle that ended earlier doesn't
    /// count.
    /// </summary>
    public bool HasShared =>
        Puzzle.HasPlayedForClub && ModelRoot.GuildsDailyPuzzleUIManager.Seen.SharedTimestamp.Value >= Game.EndsAt;

    /// <summary>
    /// Also shortens Rows: of six guesses only the last three are shown.
    /// </summary>
    public bool CanJoin => ModelRoot.GuildsManager is { IsInGuild: false, IsEnabledAndFeatureUnlocked: true };

    public string JoinText => GuildTexts.JoinTextOf(_offered, "puzzle_join");

    /// <summary>
    /// The longer wait counts: with 3600 seconds left of the puzzle and 90000 of cooldown, it tells
    /// 90000.
    /// </summary>
    public string TimeToNext => LocTimeUtils.GetLocalizedTimeIntervalText(SecondsToNext, false);

    /// <summary>0 once it is there.</summary>
    public long SecondsToNext =>
        Math.Max(Game.EndsAt - TimeUtils.ServerUnix(), Puzzle.NonMemberCooldownRemainingSeconds);

    public bool IsWaiting => SecondsToNext > 0;

    private static GuildsDailyPuzzleManager Puzzle => ModelRoot.GuildsDailyPuzzleManager;

    /// <summary>
    /// Keeps to the game it was given even if the manager moves on; the manager's game serves only
    /// until one is given.
    /// </summary>
    private GuildsDailyPuzzleGameModel Game => _game ?? Puzzle.CurrentGame;

    public void OnSharePressed()
    {
        GuildsDailyPuzzleTaxonomy.TrackEOGClick("share");
        ModelRoot.GuildsDailyPuzzleUIManager.Share();
        Close();
    }

    public void OnJoinPressed()
    {
        if (!_joining.IsCompleted)
            return;
        _joining = Join();
        _joining.DoNotAwait(Log<GuildsDailyPuzzleResultViewModel>.Instance);
    }

    public void OnGoToGamesTapped()
    {
        GuildsDailyPuzzleTaxonomy.TrackEOGClick("return_to_game_list");
        Close();
    }

    public override void WillClose()
    {
        base.WillClose();
        GuildsDailyPuzzleTaxonomy.TrackEOGClick("close");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _game))
            return;
        base.InitializeInternal(parent, data);
        _offered = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(NotifyEverything);
        GuildsDailyPuzzleTaxonomy.TrackEOGView();
        // A loss is not tracked as a streak; a missing weekly streak counts as 0.
        if (IsWon)
            GuildsDailyPuzzleTaxonomy.TrackPlayerStreak(Streak, Puzzle.Streaks.WeeklyStreak ?? 0);
        NotifyEverything();
    }

    private async Task Join()
    {
        var source = IsWon ? JoinSource.DailyPuzzleEndOfGameWin : JoinSource.DailyPuzzleEndOfGameLoss;
        var isIn = await ModelRoot.GuildsDailyPuzzleUIManager.Join(source, _offered);
        // The dialog may have been closed while the join ran; the navigation follows either way.
        if (this.IsAlive())
            Close();
        // Whom no club takes with one tap chooses one himself.
        ModelRoot.NavigationManager.NavigateTo(isIn ? NavigationRoute.ClubsChat : NavigationRoute.Clubs);
    }
}
