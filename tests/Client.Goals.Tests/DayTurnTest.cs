using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;

namespace Lexaloo.Tests;

public sealed class DayTurnTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend, new(2026, 3, 4, 6, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static int? Goals => Root.PersonalGoalsListUIManager.ActiveDailyGoalChallenge?.Id;

    private static WordSearchManager Searches => Root.WordSearchManager;

    private static DailyChallengeManager Boards => Root.DailyChallengeManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_game_that_stays_open_has_the_next_days_goals_and_boards()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance is not null && Goals is not null && Boards.NextGame is not null);
        var (goals, board) = (Goals, Boards.NextGame!.BoardId);
        _game.GoTo(new(2026, 3, 4, 6, 59, 57, TimeSpan.Zero));
        _game.Until(() => Goals is not null && Goals != goals);
        _game.Until(() =>
            Boards.NextGame is { } next && next.BoardId != board && Boards.ShouldShowOnGamelist(canGetBoards: false)
        );
        Root.PersonalGoalsListUIManager.ShowPersonalGoals();
        _game.TapText("Let’s go");
        _game.Tap("GoalsTab");
        _game.Until(() => _game.Stage.HasText("23h 59m"));
    }

    [Fact]
    public void A_player_is_told_that_his_word_on_a_board_of_yesterday_came_too_late()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.Tap("DailyChallengeModeCard");
        _game.Until(IsOnNextBoard);
        var board = Boards.NextGame!.BoardId;
        _game.LayWord();
        _game.GoTo(new(2026, 3, 4, 7, 0, 1, TimeSpan.Zero));
        _game.Tap("Tools/Play");
        _game.TapText("OK");
        _game.Until(IsOnNextBoard);
        Assert.NotEqual(board, Boards.NextGame!.BoardId);
        Assert.Equal(0, Boards.Points);
    }

    [Fact]
    public void A_clock_that_was_ahead_and_is_put_right_brings_the_days_goals_back()
    {
        _game.Clock.Jump(TimeSpan.FromHours(1.5));
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance is not null && Goals is not null);
        var goals = Goals;
        ((TurnedClock)_game.Machine).Jump(TimeSpan.FromHours(-2));
        _game.Until(() => Goals is not null && Goals != goals);
    }

    /// <summary>One of this day's goals is a puzzle.</summary>
    [Fact]
    public void A_puzzle_that_was_solved_without_a_connection_in_the_evening_keeps_the_streak()
    {
        using var game = new TestGame(TestContent.DailyWordSearch, new(2026, 12, 21, 22, 0, 0, TimeSpan.Zero));
        game.Open();
        game.Tap("Guest");
        game.Until(() => ModelRoot.Instance is not null && Goals is not null && Searches.IsPuzzleReadyToPlay);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call =>
            call.Data.Run($"insert into goal_streaks values ({player.Value}, 6, {call.Unix - 86400})")
        );
        game.NextCut = static _ => Cut.Offline;
        while (!Searches.BoardModel!.IsSolved)
            Searches.SaveFoundWord(Searches.BoardModel.WordsLeftToFind.First());
        game.Stage.Run(1);
        game.Close();
        game.Clock.Jump(TimeSpan.FromHours(10));
        game.Open(link: "?lx_action=navigate&lx_screen=personal_goals_screen");
        game.TapText("Let’s go");
        game.Tap("GoalsTab");
        game.Until(() => game.Stage.Text("Season/Streak/Count") == "7 days");
    }

    [Theory]
    [InlineData("personal_goals_screen", "Season")]
    [InlineData("season_pass", "Season")]
    [InlineData("collections", "Collection")]
    public void A_link_leads_to_a_screen_though_it_is_known_late_that_the_player_has_it(string screen, string shown)
    {
        var isLost = true;
        _game.FirstCut = address =>
            isLost && address.Contains("ftue", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => ModelRoot.Instance is not null && Goals is not null);
        _game.Settle();
        _game.Open(link: $"?lx_action=navigate&lx_screen={screen}");
        _game.Until(() => _game.Stage.HasText("No answer yet"));
        isLost = false;
        _game.Until(() => _game.Stage.Has(shown));
    }

    private static bool IsOnNextBoard() =>
        Boards.NextGame is { } next
        && Root.GameboardManager.ActiveGameId.Value == next.GameModel.Id
        && BoardPlay.IsIdle;
}
