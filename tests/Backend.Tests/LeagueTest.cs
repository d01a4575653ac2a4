/*
 * Runs a club through the weekly league on a locally started backend: its board of ten clubs, the
 * trophies that count there, the change of tier when a week ends, the prizes and the store.
 * InitializeAsync founds a club with one player and marks the other clubs' games as played up to
 * the end of the week, so that the board stands still unless a test wants them. Tests prepare
 * state directly inside _backend.Do and mostly check it through requests of the phone. Weeks pass
 * by moving the manual clock, and EndWeek waits until the backend has really begun the next one.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class LeagueTest : IAsyncLifetime
{
    /// <summary>
    /// A new club starts in this tier, and an inactive one from club-silver-2 drops back to it.
    /// </summary>
    private const string Lowest = "club-silver-3";

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private HqxId _player;
    /// <summary>
    /// Show, ShowMembers and Rows build their paths and keys from this id, so a test that moves the
    /// player to another club must replace it.
    /// </summary>
    private GuildId _club;

    public LeagueTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    /// <summary>Somebody founds a club.</summary>
    public async ValueTask InitializeAsync()
    {
        _player = new HqxId(await _phone.Play());
        _backend.Do(call =>
        {
            // Found isn't told who the founder is. He becomes a member through Join, and without
            // that his trophies would have no club to count for.
            var club = Clubs.Found(
                call,
                "Anteaters",
                new() { InviteStatus = new(GuildInviteStatus.Open) },
                "bee",
                "ZZ"
            );
            Clubs.Join(call, club, _player, isFounder: true);
            _club = club.Id;
            // Games take their time, and one test has them.
            LeagueWeeks.SetPlayed(call, LeagueWeeks.Current(call).Ends);
        });
    }

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public void Partners_really_play()
    {
        var partners = TestContent.Backend.Rows<Partner>();
        // The fixed seed makes the game repeatable. The wide range asks merely for plausible sums
        // of a full game, so changed content may shift them without breaking the test.
        var points = PartnerGame.Play(TestContent.Backend, [partners[^2], partners[^1]], seed: 7);
        Assert.All(points, static sum => Assert.InRange(sum, 80, 900));
    }

    [Fact]
    public async Task A_new_club_is_compared_with_nine_that_really_play()
    {
        var board = await Show();
        // The ten are the player's own club and nine opponents.
        Assert.Equal(10, Rows(board).Count);
        Assert.Equal(Lowest, (string?)board["metadata"]!["clubs_league"]!["tier"]);
        Assert.Contains((_club.Value, 0L), Rows(board));
        // Nobody waits for the games.
        _backend.Do(call => LeagueWeeks.SetPlayed(call, call.Unix - 24 * 60 * 60));
        // The games' points arrive some time after the request, so the board is polled until its
        // first row has a score.
        while (Rows(await Show())[0].Score == 0)
            await Task.Yield();
        Win(500);
        // The club has exactly the 500 just won: the opponents' games must not add anything to it.
        Assert.Contains((_club.Value, 500L), Rows(await Show()));
        Assert.Equal(500, (await ShowMembers()).Single().Score);
    }

    [Fact]
    public async Task Who_comes_back_in_the_middle_of_a_week_finds_the_others_at_work()
    {
        var (number, ends) = Week();
        // The target is counted from the end of the week, not from now, so the test lands 1.2 days
        // (28.8 hours) into the next week wherever the clock started. That week isn't marked as
        // played, so the opponents have games to catch up on.
        _time.Advance(DateTimeOffset.FromUnixTimeSeconds(ends).AddDays(1.2) - _time.GetUtcNow());
        await _phone.Return();
        while (Rows(await Show())[0].Score == 0)
            await Task.Yield();
        Assert.Equal(number + 1, Week().Number);
    }

    [Fact]
    public async Task A_week_lifts_the_best_and_its_prize_comes_once()
    {
        // Such a sum puts the club far ahead of anything the opponents can have, as their games
        // are held still.
        Win(100_000);
        Win(100_000);
        Assert.Equal(412, (await Claim()).Status);
        await EndWeek();

        var standing = (await _phone.Insist(WebMethod.Post, "hqx/guild/rollover")).Answer.guildLeaderboard;
        Assert.Equal("club-silver-2", (string)standing.tier);
        Assert.Equal("promoted", (string)standing.lastEvaluationSummary);
        Assert.Equal($"{Accounts.PidOf(_player)}", (string)standing.membersAtRollover[0]);
        Assert.Equal(10, Rows(await Show()).Count);
        // The new week starts at 0; trophies aren't carried over with the promotion.
        Assert.Contains((_club.Value, 0L), Rows(await Show()));

        var (_, prize) = await Claim();
        Assert.Equal("mystery_box_league_gold", (string)prize.reward_package);
        Assert.Equal(60, (int)prize.coin_products[0].quantity);
        Assert.True(JToken.DeepEquals(prize, (await Claim()).Answer));
        // The prize was claimed twice with equal answers, but the wallet holds 60 coins and not
        // 120.
        Assert.Equal(60, Count("clubs_coin"));
    }

    [Fact]
    public async Task Prizes_of_two_weeks_wait_also_for_who_has_left_the_club()
    {
        // The prize of the first week is left unclaimed. After each change of week the new one has
        // to be marked as played again, because the mark from InitializeAsync reached only to the
        // end of the first.
        for (var week = 0; week < 2; week++)
        {
            _backend.Do(call => Clubs.AddTrophies(call, _player, $"word {week}", 100_000));
            await EndWeek();
            _backend.Do(call => LeagueWeeks.SetPlayed(call, LeagueWeeks.Current(call).Ends));
        }
        _backend.Do(call => Clubs.Leave(call, Clubs.Find(call, _club)!, _player, isRemoved: true));
        // One claim pays both weeks together, and it does so after the player has been removed
        // from the club in which he won them.
        Assert.Equal(120, (int)(await Claim()).Answer.coin_products[0].quantity);
        Assert.Equal(120, Count("clubs_coin"));
    }

    [Fact]
    public async Task Trophies_that_were_won_without_a_club_wait_for_one()
    {
        _backend.Do(call =>
        {
            // The order is the test: the gift arrives while the player has no club, and its 20
            // trophies must appear in the one he joins afterwards.
            Clubs.Leave(call, Clubs.Find(call, _club)!, _player, isRemoved: false);
            call.Feature<Wallet>().Give(call, _player, "login_gift_club", "a gift");
            var club = Clubs.Found(call, "Bears", new() { InviteStatus = new(GuildInviteStatus.Open) }, "bee", "ZZ");
            Clubs.Join(call, club, _player);
            _club = club.Id;
        });
        Assert.Equal(20, (await ShowMembers()).Single().Score);
    }

    /// <summary>
    /// The player's club has no trophies while its rivals have 20, so it comes last. One day after
    /// the end it is demoted as inactive, from club-silver-2 to the lowest tier; after 21 days,
    /// when whole weeks were missed, it stays where it was.
    /// </summary>
    [Theory]
    [InlineData(1, "inactive_demoted", Lowest)]
    [InlineData(21, "unchanged", "club-silver-2")]
    public async Task Who_was_away_for_weeks_does_not_fall(int daysSinceEnd, string result, string tier)
    {
        _backend.Do(call =>
        {
            call.Data.Run($"update league_clubs set tier = 'club-silver-2' where board > 0");
            foreach (var partner in TestContent.Backend.Rows<Partner>())
                Clubs.AddTrophies(call, new HqxId(partner.Id), "a good word", 20);
            // Moving the stored end into the past makes the week overdue without touching the
            // clock. The rollover request below then has to evaluate it.
            call.Data.Run($"update league_week set ends = {call.Unix - daysSinceEnd * 24 * 60 * 60}");
        });
        var standing = (await _phone.Insist(WebMethod.Post, "hqx/guild/rollover")).Answer.guildLeaderboard;
        Assert.Equal((result, tier), ((string)standing.lastEvaluationSummary, (string)standing.tier));
    }

    [Fact]
    public async Task A_week_ends_once_however_the_clock_is_set()
    {
        await EndWeek();
        var (number, ends) = Week();
        _time.Advance(TimeSpan.FromDays(-14));
        await _phone.Return();
        await Show();
        // Setting the clock back two weeks must not bring back an old number.
        Assert.Equal(number, Week().Number);
        // The end does follow the clock: it lies earlier than before, and at most one week's
        // length after the present moment.
        Assert.InRange(ends - Week().Ends, 1, long.MaxValue);
        Assert.InRange(Week().Ends - _time.GetUtcNow().ToUnixTimeSeconds(), 1, LeagueWeek.Length);
    }

    /// <summary>
    /// Points of the moves and the end of the game are paid separately. The boost is given after
    /// the ten moves, so it doubles just the trophies for the win: expected + 2 * those at the end.
    /// </summary>
    [Fact]
    public async Task A_game_brings_trophies_for_its_points_and_its_end_and_more_during_a_boost()
    {
        using var other = new Phone(_backend);
        var rules = TestContent.Backend.Rows<TrophyRules>()[0];
        Seat[] seats = [new(_phone, _player), new(other, new HqxId(await other.Play()))];
        Assert.Equal(20, rules.TrophiesAtEnd(isWon: false));
        var (id, points) = await PlayTenMoves(seats);
        var expected = rules.TrophiesForPoints(0, points);
        Assert.Equal(expected, (await ShowMembers()).Single().Score);

        _backend.Do(call =>
        {
            call.Feature<Wallet>().Give(call, _player, "club_boost_1h", "a purchase");
            var stored = call.Feature<GameStore>().Find(call, id)!;
            call.Feature<GameBook>().GiveUp(call, stored, seats[1].Player);
        });
        Assert.Equal(expected + 2 * rules.TrophiesAtEnd(isWon: true), (await ShowMembers()).Single().Score);
    }

    /// <summary>
    /// Two reasons for a win to bring nothing: the friend passed on all his moves, or the two have
    /// already finished five games. In both cases the score must be the same before and after he
    /// gives up.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(5, false)]
    public async Task A_friend_who_lets_himself_be_beaten_lifts_no_club(int gamesBefore, bool passes)
    {
        using var other = new Phone(_backend);
        Seat[] seats = [new(_phone, _player), new(other, new HqxId(await other.Play()))];
        _backend.Do(call =>
        {
            for (var number = 0; number < gamesBefore; number++)
            {
                // These games are put straight into the store. Ten moves of 9 points, taken in
                // turn, make 5 * 9 = 45 for each player, which has to agree with the sums told in
                // GameEnded.
                var game = call.Feature<GameStore>().Add(call, "Any", [_player, seats[1].Player], number, new());
                for (var move = 0; move < 10; move++)
                    game.Moves.Add(
                        new MoveData
                        {
                            UserId = seats[move % 2].Player,
                            Text = "1,2,",
                            Points = 9,
                        }
                    );
                game.IsOver = true;
                call.Feature<GameStore>().Save(call, game);
                call.Tell(new GameEnded(game, _player, [45, 45], IsGivenUp: false));
            }
        });
        var (id, _) = await PlayTenMoves(seats, passes);
        var before = (await ShowMembers()).Single().Score;
        // The five earlier games did pay, at least 60 each and so 300 together. Without this the
        // test could pass because no game paid at all.
        Assert.True(before >= gamesBefore * 60);
        _backend.Do(call =>
            call.Feature<GameBook>().GiveUp(call, call.Feature<GameStore>().Find(call, id)!, seats[1].Player)
        );
        Assert.Equal(before, (await ShowMembers()).Single().Score);
    }

    /// <summary>
    /// Four prizes of 50 make 200 coins, so the swap costs 20 and the frame 150. A left of 10 marks
    /// the case without any coins, where 0 remain. The club is in a silver tier, so the gold offer
    /// is refused with 422 despite enough coins, and an unknown offer gets 404.
    /// </summary>
    [Theory]
    [InlineData("silver-swap", 200, 180, "tile_swap_plus")]
    [InlineData("silver-swap", 422, 10, "tile_swap_plus")]
    [InlineData("silver-laurel", 200, 50, "profile_frame_laurel")]
    [InlineData("gold-swap", 422, 200, "tile_swap_plus")]
    [InlineData("silver-moon", 404, 200, "tile_swap_plus")]
    public async Task The_store_sells_what_the_league_has_opened(string offer, int status, int left, string product)
    {
        _backend.Do(call =>
        {
            for (var prize = 0; prize < (left == 10 ? 0 : 4); prize++)
                call.Feature<Wallet>().Give(call, _player, "league_coins_50", $"prize {prize}");
        });
        // The player may own some of the product already, so the purchase is judged by the
        // difference.
        var before = Count(product);
        var (answered, _) = await Buy();
        Assert.Equal(status, answered);
        Assert.Equal((left == 10 ? 0 : left, before + (status == 200 ? 1 : 0)), (Count("clubs_coin"), Count(product)));
        // Nobody needs a second frame.
        if (offer == "silver-laurel")
            Assert.Equal(422, (await Buy()).Status);

        Task<(int Status, dynamic Answer)> Buy() =>
            _phone.Insist(
                WebMethod.Post,
                "hqx/coin_products/purchase",
                new { item_identifier = offer, store_config_url = "http://elsewhere/" }
            );
    }

    /// <returns>The game, and the first player's points.</returns>
    private async Task<(long Game, int Points)> PlayTenMoves(Seat[] seats, bool secondPasses = false)
    {
        // The game is created on _phone, so the first seat has to be the one of this phone; it
        // takes the even moves and the second seat the odd ones.
        var (_, game) = await _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "Any", opponent_id = seats[1].Player.Value }
        );
        var (id, points) = ((long)game.id, 0);
        for (var move = 0; move < 10; move++)
        {
            // A pass is a move with game, player and index but without a word or points.
            var sent =
                move % 2 == 1 && secondPasses
                    ? new MoveParams
                    {
                        GameId = id,
                        UserId = seats[1].Player,
                        MoveIndex = move,
                    }
                    : await seats[move % 2].Think(id);
            Assert.Equal(200, (await seats[move % 2].Send(sent)).Status);
            points += move % 2 == 0 ? sent.Points : 0;
        }
        return (id, points);
    }

    private (long Number, long Ends) Week()
    {
        // The value is set inside the callback and read right after it, which relies on Do having
        // finished its work when it returns. Count does the same.
        LeagueWeek week = null!;
        _backend.Do(call => week = LeagueWeeks.Current(call));
        return (week.Number, week.Ends);
    }

    private async Task EndWeek()
    {
        var number = Week().Number;
        _time.Advance(TimeSpan.FromDays(7));
        await _phone.Return();
        // Seven days always lead past the end of the running week, but the change may come a
        // little after the phone's return. The loop keeps asking until the number moves, and the
        // check below makes sure it moved by one.
        while (Week().Number == number)
        {
            await Show();
            await Task.Yield();
        }
        Assert.Equal(number + 1, Week().Number);
    }

    private void Win(int trophies) => _backend.Do(call => Clubs.AddTrophies(call, _player, "the first word", trophies));

    private int Count(string product)
    {
        var count = 0;
        _backend.Do(call => count = call.Feature<Wallet>().Count(call, _player, product));
        return count;
    }

    private Task<(int Status, dynamic Answer)> Claim() =>
        _phone.Ask(WebMethod.Post, "hqx/leaderboard/reward", new { type = "guilds" });

    private async Task<JToken> Show()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, $"leaderboards/v2/app/7/leaderboard/clubs_league/id/{_club}");
        return answer.data;
    }

    private async Task<List<(long Id, long Score)>> ShowMembers()
    {
        var name = $"clubs_members---{_club}";
        var (_, answer) = await _phone.Ask(WebMethod.Get, $"leaderboards/v2/app/7/leaderboard/{name}");
        return [.. ((JToken)answer.data)[name]!.Select(static row => ((long)row["id"]!, (long)row["score"]!))];
    }

    /// <summary>
    /// Rows keep the order of the answer, best first, so index 0 is the leading club.
    /// </summary>
    private List<(long Id, long Score)> Rows(JToken board) =>
        [.. board["clubs_league"]![$"{_club}"]!.Select(static row => ((long)row["id"]!, (long)row["score"]!))];
}
