using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class LadderTest : OnePlayerTest
{
    private const int Levels = 7;

    // The Tuesday of an even week.
    public LadderTest()
        : base(new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero)) { }

    public override async ValueTask InitializeAsync()
    {
        await base.InitializeAsync();
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo2_store_ftue", "test"));
    }

    [Fact]
    public async Task A_run_to_the_top_gathers_abilities_and_brings_each_box_once_in_an_event()
    {
        for (var run = 0; run < 2; run++)
        {
            Assert.Equal(200, (await Ask(WebMethod.Post, "start_run")).Status);
            for (var level = 0; level < Levels; level++)
            {
                Assert.NotEqual(200, (await Open(level + 1)).Status);
                await Pick(level);
                var (status, game) = await Open(level);
                Assert.True(status == 200, $"{game}");
                Assert.NotEqual(200, (await Open(level)).Status);
                Assert.NotEqual(200, (await Ask(WebMethod.Put, "complete_run")).Status);
                // The ability of each level, and a bonus for each opponent.
                Assert.Equal(2 * level + 1, CountAbilities((long)game.id));
                await Play((long)game.id, isWon: true);
            }
            for (var times = 0; times < 2; times++)
                Assert.Equal(200, (await Ask(WebMethod.Put, "complete_run")).Status);
            var data = await Fetch();
            Assert.True((bool)data["complete_run_called"]!);
            Assert.Equal((Levels, Levels), ((int)data["target_score_reached"]!, (int)data["bots_defeated"]!));
            Assert.Equal(2, await CountBoxes());
            var (_, told) = await _phone.Ask(WebMethod.Get, $"hqx/badges?user_id={_ann.Value}");
            Assert.Single((JArray)told.badges, static badge => (int)badge["badge_id"]! == 12);
        }
    }

    [Fact]
    public async Task What_would_do_nothing_twice_comes_once_in_a_run()
    {
        const string Power = "clever_blank";
        await Ask(WebMethod.Post, "start_run");
        _backend.Do(call =>
        {
            call.Data.Run($"update ladder_levels set offered = {Power}");
            // From here on the power would come up again.
            call.Chance.Next();
        });
        for (var level = 0; level < Levels; level++)
        {
            var choices = (await Fetch())["normal_ability_choices"]!["abilities"]!;
            Assert.Equal(level == 0, choices.Any(static one => $"{one["id"]}" == Power));
            await Pick(level);
            await Play((long)(await Open(level)).Answer.id, isWon: true);
            Assert.Single((await Fetch())["abilities_selected"]!, static one => $"{one["id"]}" == Power);
        }
    }

    [Fact]
    public async Task What_was_asked_at_first_holds_however_well_the_player_moves_elsewhere()
    {
        var asked = await Targets();
        _backend.Do(call =>
        {
            for (var move = 0; move < 30; move++)
                call.Data.Run(
                    $"insert into plays values ({_ann.Value}, 1001, 1, {call.Unix}, 90, 'TEA', 3, 0, 0, 0, 0, '')"
                );
        });
        Assert.Equal(asked, await Targets());

        async Task<string[]> Targets() =>
            [.. (await Challenge())["progress"]!.Select(static level => $"{level["goal_config_data"]}")];
    }

    [Fact]
    public async Task Somebody_new_with_two_splendid_words_meets_an_easy_opponent_first()
    {
        _backend.Do(call =>
        {
            for (var move = 0; move < 2; move++)
                call.Data.Run(
                    $"insert into plays values ({_ann.Value}, 1001, 1, {call.Unix}, 45, 'TEA', 3, 0, 0, 0, 0, '')"
                );
        });
        var level = JObject.Parse($"{(await Challenge())["progress"]![0]!["goal_config_data"]}")["config"]!;
        var config = new LegendaryLadderBotConfig(level.ToObject<LegendaryLadderGameConfigData>()!, false, 1);
        Assert.InRange(config.PlaybackBase + 45 * config.PlaybackAmsWeight + config.PlaybackRangePlus, 5, 15);
    }

    [Fact]
    public async Task A_lost_level_ends_the_run_and_further_ones_cost_coins()
    {
        var coins = CountCoins();
        for (var run = 0; run < 4; run++)
        {
            // Whoever hasn't played yet doesn't pay again.
            for (var times = 0; times < 2; times++)
                Assert.Equal(200, (await Ask(WebMethod.Post, "start_run")).Status);
            Assert.Equal(Math.Max(2 - run, 0), (int)(await Fetch())["free_event_entries"]!);
            await Play((long)(await Open(0)).Answer.id, isWon: false);
            Assert.NotEqual(200, (await Open(1)).Status);
        }
        Assert.Equal(409, (await Ask(WebMethod.Post, "start_run?cost=0")).Status);
        Assert.Equal(coins - 20, CountCoins());
        coins = CountCoins();
        _backend.Do(call => call.Feature<Wallet>().Take(call, _ann, Wallet.Coins, coins - 19, "gone"));
        Assert.Equal(402, (await Ask(WebMethod.Post, "start_run")).Status);
    }

    [Fact]
    public async Task One_more_move_costs_nothing_the_first_time()
    {
        var coins = CountCoins();
        for (var run = 0; run < 2; run++)
        {
            await Ask(WebMethod.Post, "start_run");
            long game = (await Open(0)).Answer.id;
            await Pass(game, 10);
            Assert.False(IsOver(game));
            Assert.Equal(200, (await AnswerOffer(game, uses: 1, delay: 86400)).Status);
            Assert.Equal(coins - 20 * run, CountCoins());
            await Pass(game, 12);
            Assert.True(IsOver(game));
        }
    }

    [Fact]
    public async Task An_ability_is_picked_once_and_only_before_the_first_move()
    {
        await Ask(WebMethod.Post, "start_run");
        var offered = (await Fetch())["normal_ability_choices"]!["abilities"]!.Select(one => $"{one["id"]}").ToArray();
        Assert.Equal(3, offered.Distinct().Count());
        long game = (await Open(0)).Answer.id;
        Assert.Equal(422, (await Ask(WebMethod.Patch, "select_ability?selected_ability=other")).Status);
        var choice = $"select_ability?selected_ability={offered[0]}&game_id=";
        Assert.Equal(409, (await Ask(WebMethod.Patch, $"{choice}{game - 1}")).Status);
        Assert.Equal(200, (await Ask(WebMethod.Patch, $"{choice}{game}")).Status);
        foreach (var ability in offered)
        {
            Assert.Equal(200, (await Ask(WebMethod.Patch, $"select_ability?selected_ability={ability}")).Status);
            Assert.Equal(200, (await AnswerOffer(game, uses: 0, delay: 86400)).Status);
            Assert.Equal(offered[0], $"{(await Fetch())["abilities_selected"]!.Single()["id"]}");
            Assert.Equal(1, CountAbilities(game));
        }
        Assert.Null((await Fetch())["normal_ability_choices"]);
        await Play(game, isWon: true);
        long next = (await Open(1)).Answer.id;
        await Pass(next, 1);
        Assert.Equal(422, (await Ask(WebMethod.Patch, $"select_ability?selected_ability={offered[0]}")).Status);
    }

    [Fact]
    public async Task With_the_event_games_and_runs_end_and_the_next_one_begins_anew()
    {
        await Ask(WebMethod.Post, "start_run");
        await Pick(0);
        long game = (await Open(0)).Answer.id;
        _time.Advance(TimeSpan.FromDays(7));
        await _phone.Return();
        // What was played in time may still arrive.
        Assert.False(IsOver(game));
        Assert.NotEqual(200, (await Ask(WebMethod.Post, "start_run")).Status);
        _time.Advance(TimeSpan.FromDays(7));
        await _phone.Return();
        Assert.True(IsOver(game));
        Assert.Equal(3, (int)(await Fetch())["free_event_entries"]!);
    }

    [Fact]
    public async Task Who_has_reached_the_top_when_the_event_ends_has_his_box_and_his_last_words_still_count()
    {
        await Ask(WebMethod.Post, "start_run");
        for (var level = 0; level < Levels - 1; level++)
        {
            await Pick(level);
            await Play((long)(await Open(level)).Answer.id, isWon: true);
        }
        await Pick(Levels - 1);
        long game = (await Open(Levels - 1)).Answer.id;
        while (!IsOver(game) && !IsReached(game))
            await MoveOrPass(game);
        Assert.False(IsOver(game));
        Assert.Equal(0, await CountBoxes());
        _time.Advance(TimeSpan.FromDays(6));
        await _phone.Return();
        Assert.InRange(await CountBoxes(), 1, 2);
        while (!IsOver(game))
            await MoveOrPass(game);
        Assert.Equal(2, await CountBoxes());
    }

    [Theory]
    [InlineData(false, 7)]
    [InlineData(true, 14)]
    public async Task A_run_in_which_nothing_was_played_costs_nothing(bool hasPower, int days)
    {
        var coins = CountCoins();
        for (var run = 0; run < 3; run++)
        {
            await Ask(WebMethod.Post, "start_run");
            await Play((long)(await Open(0)).Answer.id, isWon: false);
        }
        await Ask(WebMethod.Post, "start_run");
        Assert.Equal(coins - 20, CountCoins());
        await Open(0);
        // With it moves may still arrive.
        if (hasPower)
            await Pick(0);
        _time.Advance(TimeSpan.FromDays(days));
        await _phone.Return();
        Assert.Equal(coins, CountCoins());
    }

    [Fact]
    public async Task A_clock_that_is_put_right_ends_no_run()
    {
        _time.Advance(TimeSpan.FromDays(1));
        await _phone.Return();
        await Ask(WebMethod.Post, "start_run");
        var end = DateTimeOffset.FromUnixTimeSeconds((long)(await Challenge())["ended_at"]!);
        _time.Advance(TimeSpan.FromDays(-1));
        await _phone.Return();
        _time.Advance(end.AddHours(-11) - _time.GetUtcNow());
        await _phone.Return();
        Assert.Equal(
            200,
            (await Ask(WebMethod.Patch, $"select_ability?selected_ability={await FirstAbility()}")).Status
        );

        async Task<string> FirstAbility() => $"{(await Fetch())["normal_ability_choices"]!["abilities"]![0]!["id"]}";
    }

    private bool IsReached(long game) =>
        Ask(call =>
        {
            var found = Find(call, game);
            return Referee.Of(TestContent.Backend, found, _ann).Simulation.GetScoreForPlayer(1)
                >= found.Data.LegendaryLadderChallengeExtraData!.TargetScore;
        });

    /// <summary>The opponent passes.</summary>
    private Task MoveOrPass(long game) =>
        CountMoves(game) is var index && index % 2 == 1 ? Move(game) : Pass(game, index + 1);

    private async Task<JToken> Challenge() =>
        (
            (JArray)
                (await _phone.Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=LegendaryLadderChallenge"))
                    .Answer
                    .challenges
        ).Single();

    private async Task<JToken> Fetch() => (await Challenge())["legendary_ladder_data"]!;

    private async Task<(int Status, string Answer)> Ask(WebMethod method, string what)
    {
        var answer = await _phone.Await(
            _phone.Client.RequestString($"hqx/legendary_ladder/{what}", method, (string?)null)
        );
        return ((int)answer.Response!.HtmlStatus, answer.Response.Text ?? "");
    }

    private async Task Pick(int level)
    {
        var choices = (await Fetch())["normal_ability_choices"]!;
        Assert.Equal(level + 1, (int)choices["level"]!);
        Assert.Equal(
            200,
            (await Ask(WebMethod.Patch, $"select_ability?selected_ability={choices["abilities"]![0]!["id"]}")).Status
        );
    }

    private async Task<(int Status, dynamic Answer)> Open(int goal) =>
        await _phone.Ask(
            WebMethod.Post,
            "hqx/games",
            new
            {
                create_type = "LegendaryLadder",
                opponent_id = 1074,
                swap_creator = true,
                game = new { game_data = new { challenge_id = (int)(await Challenge())["id"]!, goal_index = goal } },
            }
        );

    /// <summary>One plays as well as possible, and the other passes.</summary>
    private async Task Play(long game, bool isWon)
    {
        for (var index = 0; index < 10 && !IsOver(game); index++)
            if (index % 2 == 1 == isWon)
                await Move(game);
            else
                await Pass(game, index + 1);
        if (!isWon)
            await AnswerOffer(game, uses: 0, delay: 0);
        Assert.True(IsOver(game));
    }

    private async Task Move(long game)
    {
        var move = new MoveParams();
        _backend.Do(call =>
        {
            var found = Find(call, game);
            var simulation = Referee.Of(TestContent.Backend, found, _ann).Simulation;
            move = MoveParams.FromMoveData(new Bot().PlayTurn(simulation, found.PlayerToMove, new Random(1)));
            move.UserId = found.PlayerToMove;
            move.CreateWinMove = simulation.IsGameOverState;
        });
        var (status, answer) = await _phone.Ask(WebMethod.Post, "hqx/moves", new { move });
        Assert.True(status == 200, $"{answer}");
    }

    /// <summary>Until so many moves are made.</summary>
    private async Task Pass(long game, int until)
    {
        for (var index = CountMoves(game); index < until; index++)
        {
            var move = new MoveParams
            {
                GameId = game,
                UserId = index % 2 == 0 ? new HqxId(1074) : _ann,
                MoveIndex = index,
                CreateWinMove = true,
            };
            var (status, answer) = await _phone.Ask(WebMethod.Post, "hqx/moves", new { move });
            Assert.True(status == 200, $"{answer}");
        }
    }

    private async Task<int> CountBoxes() =>
        ((JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items).Count(static item =>
            $"{item["data"]!["package_identifier"]}".Contains("ladder")
        );

    private int CountAbilities(long game) =>
        Ask(call =>
            Find(call, game)
                .Data.ExtraRules!.Count(static rule =>
                    rule
                        is {
                            MoveCountGameOverRule: null,
                            TileFreezeRule: null,
                            TargetScoreRule: null,
                            CustomBoardBlockerRule: null,
                            OverrideTileBagRule: null
                        }
                )
        );

    private int CountMoves(long game) => Ask(call => Find(call, game).Moves.Count);

    private int CountCoins() => Ask(call => call.Feature<Wallet>().Count(call, _ann, Wallet.Coins));

    private bool IsOver(long game) => Ask(call => Find(call, game).IsOver);

    private T Ask<T>(Func<Call, T> ask)
    {
        var answer = default(T);
        _backend.Do(call => answer = ask(call));
        return answer!;
    }

    private static StoredGame Find(Call call, long game) => call.Feature<GameStore>().Find(call, game)!;
}
