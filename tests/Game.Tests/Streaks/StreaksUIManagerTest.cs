/*
 * Tests how streaks between two players are graded, shown and refreshed. The first tests hand
 * made-up statistics to the manager and check level, icon and state. The later ones script the
 * back end's rivalry answer, start a game against Hoot and wait until the streak is valid, which
 * shows that the answer has arrived. The manager has to be created before play begins in those.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class StreaksUIManagerTest : IDisposable
{
    /// <summary>
    /// The same number is a key in the scripted rivalry answers, so both must change together.
    /// </summary>
    private static readonly HqxId Hoot = new(1001);

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures());

    private StreaksUIManager Streaks => _app.Get<StreaksUIManager>();

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// One day is no streak yet: level 0 has no icon in either size, while the levels above it have
    /// both.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(9, 2)]
    [InlineData(5000, 7)]
    public void A_longer_streak_has_a_larger_flame(int days, int level)
    {
        Assert.Equal(level, Streaks.GetLevelForStreak(new RivalryStatsModel(Hoot, Streak: days)));
        Assert.Equal(level > 0, Streaks.GetIconForLevel(level) is not null);
        Assert.Equal(level > 0, Streaks.GetIconForLevel(level, useLargeImage: true) is not null);
    }

    /// <summary>
    /// The warning begins between 181 and 179 minutes before the end, so about three hours ahead. A
    /// single day stays hidden even that close to the end, and so does a streak whose deadline has
    /// passed.
    /// </summary>
    [Theory]
    [InlineData(1, 179, StreakState.Hidden)]
    [InlineData(2, null, StreakState.Active)]
    [InlineData(2, 181, StreakState.Active)]
    [InlineData(2, 179, StreakState.Expiring)]
    [InlineData(2, -5, StreakState.Hidden)]
    public void A_streak_warns_before_it_ends(int days, int? minutesLeft, StreakState state)
    {
        // Without minutesLeft the whole sum becomes null, which gives the case of a streak with no
        // deadline.
        var deadline = TimeUtils.ServerUnix() + minutesLeft * TimeUtils.MinuteInSeconds;
        Assert.Equal(
            state,
            Streaks.GetStateForStreak(new RivalryStatsModel(Hoot, Streak: days, StreakDeadline: deadline))
        );
    }

    /// <summary>
    /// Unlike a streak between players, the puzzle has a flame even at 0 days. Level 7 begins at
    /// exactly 30.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 2)]
    [InlineData(29, 6)]
    [InlineData(30, 7)]
    public void The_daily_puzzle_has_flames_too(int days, int level) =>
        Assert.Equal(level, StreaksUIManager.GetDailyPuzzleStreakLevel(days));

    [Fact]
    public void The_end_of_a_game_counts_also_on_a_day_whose_streak_is_safe()
    {
        // Three days ahead, so the streak is in no danger and a refresh can't be put down to a
        // near deadline.
        var deadline = _app.Clock.GetUtcNow().AddDays(3).ToUnixTimeSeconds();
        _app.Answers.Answer(
            "get_users_user_rivalries",
            $$$"""{"1001":{"streak":2,"streak_deadline":{{{deadline}}}}}"""
        );
        _ = Streaks;
        var self = _app.Play();
        var (games, moves) = (_app.Get<GamesManager>(), _app.Get<MovesManager>());
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        var game = _app.Wait(games.CreateStandardGame(Hoot, GameCreateType.DiscoverBeginner, GameType.Classic))!;
        _app.Wait(games.FetchGames(GamePollSubType.ColdLaunch));
        _app.Until(() => Streaks.IsStreakValid(Hoot));
        // Lets fetches still under way finish, so that they aren't mistaken below for the one the
        // resignation causes.
        _app.Run(5);
        var before = CountFetches();
        var resignation = new MoveData
        {
            Id = -1,
            GameId = game.Id!.Value,
            UserId = self,
            MoveIndex = game.CurrentMoveIndex,
            FromX = (int)MoveTypeCode.Resign,
        };
        _app.Wait(moves.SendMove(game, resignation, sendGameOverMove: true));
        _app.Until(() => CountFetches() > before);

        int CountFetches() =>
            _app.Answers.Asked.Count(static request => request.RequestId == "get_users_user_rivalries");
    }

    /// <summary>
    /// 1004 has the longest streak, 50, but is blocked, and 1005 has just one day and isn't added
    /// as a user. That leaves 10 for 1002 and a tie at 5, in which 1001 comes before 1003.
    /// </summary>
    [Fact]
    public void The_longest_streaks_come_first_without_whom_the_player_has_blocked()
    {
        _app.Answers.Answer(
            "get_users_user_rivalries",
            """{"1001":{"streak":5},"1002":{"streak":10},"1003":{"streak":5},"1004":{"streak":50},"1005":{"streak":1}}"""
        );
        _ = Streaks;
        _app.Play();
        var (users, games) = (_app.Get<UserManager>(), _app.Get<GamesManager>());
        _app.Until(() => users.HasCurrentUser.Value);
        Assert.NotNull(_app.Wait(games.CreateStandardGame(Hoot, GameCreateType.DiscoverBeginner, GameType.Classic)));
        _app.Wait(games.FetchGames(GamePollSubType.ColdLaunch));
        _app.Until(() => Streaks.IsStreakValid(Hoot));
        // The rivalry answer holds only ids and streaks, so these opponents are made known as
        // users first; Hoot is the opponent in the game above.
        foreach (var id in new long[] { 1002, 1003, 1004 })
            users.GetOrAddUser(new HqxId(id), UserGroup.Miscellaneous);
        users.GetUser(new HqxId(1004))!.AddToGroup(UserGroup.BlockedUser);
        Assert.Equal([1002, 1001, 1003], Streaks.GetTopOpponentsOrdered().Select(user => user.HqxId.Value));
    }
}
