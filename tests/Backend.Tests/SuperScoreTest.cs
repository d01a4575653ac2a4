using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Two people play short games with surprises.</summary>
public sealed class SuperScoreTest : TwoPlayersTest
{
    private const int Moves = 20;

    // A Tuesday of a week with an odd number.
    public SuperScoreTest()
        : base(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero)) { }

    [Fact]
    public async Task Three_games_bring_both_prizes_and_their_surprises_count_for_everybody_alike()
    {
        var (rolls, flashes) = (0, 0);
        for (var games = 1; games <= 3; games++)
        {
            Assert.Equal((games - 1, 0), await FindProgress());
            var game = await Open();
            for (var index = 0; index < Moves; index++)
            {
                var answer = await Move(game, index % 2);
                var sent = answer["move"]!["data"]!["vadev_ideve_data"]!;
                rolls += sent["mystery_roll_deltas"]?.Count() ?? 0;
                if (index >= Moves - 2)
                    flashes += (int)sent["super_ability"]!["total_activations"]!;
            }
            _backend.Do(call => Assert.True(call.Feature<GameStore>().Find(call, game)!.IsOver));
        }
        Assert.Equal((3, 2), await FindProgress());
        Assert.InRange(rolls, 5, 60);
        Assert.InRange(flashes, 6, 40);
    }

    [Fact]
    public async Task Goals_that_ask_for_games_and_words_count_these_too()
    {
        await Move(await Open(), 0);
        var day = GameDay.Of(_time.GetUtcNow());
        _backend.Do(call =>
        {
            var facts = new GoalFacts(call, _players[0], day, day.AddDays(1));
            Assert.Equal(1, facts.Count(new(ChallengeGoalType.NewGamesCreated, null, 1, 1)));
            Assert.InRange(facts.Count(new(ChallengeGoalType.ClassicGameWords, null, 1, 1)), 1, 20);
        });
    }

    [Fact]
    public async Task Nothing_charges_tiles_that_their_player_can_no_longer_lay()
    {
        var game = await Open();
        HideSurprisesEverywhere(game);
        for (var index = 0; index < Moves; index++)
        {
            if (index == Moves - 2)
                _backend.Do(static call => call.Data.Run($"update super_score_meters set points = 99"));
            var told = (await Move(game, index % 2))["move"]!["data"]!;
            if (index >= Moves - 2)
                Assert.True(told["partial_moves"] is not { HasValues: true }, $"{told}");
        }
    }

    [Fact]
    public async Task A_word_that_opens_a_surprise_counts_for_the_bonus_squares_that_it_covers()
    {
        var game = await Open();
        Fill(game, static (x, y) =>
            (x + y) % 2 == 0 ? BoardBonusTileType.BoardBonusMysteryTile : BoardBonusTileType.BoardBonusDL
        );
        var told = await Move(game, 0);
        Assert.NotEmpty(told["move"]!["data"]!["vadev_ideve_data"]!["mystery_roll_deltas"]!);
        _backend.Do(static call => Assert.NotEqual(0, call.Data.Number($"select dl from plays")));
    }

    [Fact]
    public async Task A_move_that_is_sent_again_brings_the_same_surprise()
    {
        var game = await Open();
        for (var index = 0; index < Moves; index++)
        {
            var move = FindMove(game, index % 2);
            var (_, first) = await Ask(index % 2, "moves", new { move });
            var (_, again) = await Ask(index % 2, "moves", new { move });
            Assert.Equal($"{first.move}", $"{again.move}");
        }
    }

    [Fact]
    public Task Games_agree_on_both_sides_when_answers_are_lost() => PlayWithLosses(2);

    [Fact(Explicit = true)]
    public Task A_hundred_games_agree_on_both_sides_when_answers_are_lost() => PlayWithLosses(100);

    [Fact]
    public async Task A_helper_fills_the_meter_and_the_flash_comes_with_the_next_word()
    {
        var game = await Open();
        _backend.Do(call =>
        {
            call.Feature<Wallet>().Give(call, _players[0], "super_score_clue", "test");
            call.Data.Run($"insert into super_score_meters values ({game}, {_players[0].Value}, 90, 0)");
        });
        var (status, answer) = await Ask(
            0,
            "inventory_items/use",
            new { product_identifier = "word_finder_product", game_id = game }
        );
        Assert.True(status == 200, $"{answer}");
        Assert.Equal(100, (int)answer.game_data.vadev_ideve_data.super_ability.current_points);
        var move = await Move(game, 0);
        Assert.Single(move["move"]!["data"]!["partial_moves"]!, step =>
            (string?)step["type"] == PartialMoveType.PostMoveSuperAbility
        );
        // The other has his own meter.
        var (_, polled) = await _phones[1].Ask(WebMethod.Get, "hqx/games");
        Assert.Equal(0, (int)polled.games[0].game_data.vadev_ideve_data.super_ability.total_activations);
    }

    /// <summary>Else three friends without time would bring the prizes.</summary>
    [Theory]
    [InlineData(BoardConstants.MetaMoveDeclineInvite)]
    [InlineData(BoardConstants.MetaMoveResign)]
    public async Task A_game_that_the_other_does_not_take_up_counts_for_nobody(int way)
    {
        var game = await Open();
        await Move(game, 0);
        var move = new MoveParams
        {
            GameId = game,
            UserId = _players[1],
            MoveIndex = 1,
            FromX = way,
        };
        Assert.Equal(200, (await Ask(1, "moves", new { move })).Status);
        Assert.Equal((0, 0), await FindProgress());
        var (_, all) = await _phones[0].Ask(WebMethod.Get, $"hqx/stats/user?id={_players[0]}");
        Assert.Equal(0, (int)all[$"{_players[0]}"].gamesPlayed);
    }

    [Fact]
    public async Task There_are_no_such_games_in_other_weeks()
    {
        _time.Advance(TimeSpan.FromDays(7));
        foreach (var phone in _phones)
            await phone.Return();
        var (status, answer) = await Ask(0, "games", NewGame);
        Assert.Equal((409, "vadevideve_event_over"), (status, (string)answer.error_code));
        Assert.Empty(await FetchEvents());
    }

    private void HideSurprisesEverywhere(long game) =>
        Fill(game, static (_, _) => BoardBonusTileType.BoardBonusMysteryTile);

    private void Fill(long game, Func<int, int, BoardBonusTileType> choose) =>
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            foreach (var (y, row) in stored.Data.Board!.Layout.Index())
                for (var x = 0; x < row.Length; x++)
                    if (row[x] != (int)BoardBonusTileType.BoardBonusMiddleClassic)
                        row[x] = (int)choose(x, y);
            call.Feature<GameStore>().Save(call, stored);
        });

    private async Task PlayWithLosses(int games)
    {
        var chance = new Random(7);
        for (var played = 0; played < games; played++)
        {
            _time.Advance(TimeSpan.FromMinutes(10));
            if (played % 20 == 19)
                foreach (var phone in _phones)
                    await phone.Return();
            var game = await Open();
            for (var index = 0; index < Moves; index++)
            {
                var move = FindMove(game, index % 2);
                var (_, first) = await Ask(index % 2, "moves", new { move });
                // Whoever gets no answer asks again, at times much later.
                for (var lost = chance.Next(3); lost > 0; lost--)
                    Assert.Equal($"{first.move}", $"{(await Ask(index % 2, "moves", new { move })).Answer.move}");
            }
            var scores = _players.Select(player => ScoresFor(game, player)).ToArray();
            Assert.Equal(scores[0], scores[1].Reverse());
            Assert.All(scores[0], static score => Assert.True(score > 0));
        }
    }

    /// <summary>Played anew from what the back end keeps, as clients do.</summary>
    private int[] ScoresFor(long game, HqxId player)
    {
        int[] scores = [];
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            Assert.True(stored.IsOver);
            var simulation = Referee.Of(TestContent.Backend, stored, player).Simulation;
            Assert.False(simulation.IsOutOfSync);
            scores = [simulation.LocalPlayerScore, simulation.OpponentScore];
        });
        return scores;
    }

    private object NewGame => new { create_type = "VadevIdeveDiscover", opponent_id = _players[1].Value };

    private async Task<long> Open()
    {
        var (status, game) = await Ask(0, "games", NewGame);
        Assert.True(status == 200, $"{game}");
        Assert.Contains("vadev_ideve", (string)game.create_type);
        return game.id;
    }

    private Task<(int Status, dynamic Answer)> Ask(int player, string path, object body) =>
        _phones[player].Ask(WebMethod.Post, $"hqx/{path}", body);

    private async Task<JArray> FetchEvents() =>
        (JArray)
            (await _phones[0].Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=VadevIdeveChallenge"))
                .Answer
                .challenges;

    /// <summary>How many games count, and how many prizes wait.</summary>
    private async Task<(int, int)> FindProgress()
    {
        var (_, inventory) = await _phones[0].Ask(WebMethod.Get, "hqx/inventory_items");
        return (
            (int)(await FetchEvents())[0]["progress"]![0]!["progress"]!,
            ((JArray)inventory.claimable_items).Count(item =>
                (string?)item["data"]!["claim_type"] == "VadevIdeveChallenge"
            )
        );
    }
}
