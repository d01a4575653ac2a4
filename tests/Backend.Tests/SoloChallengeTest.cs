/*
 * Plays games against the opponents of solo ladders through the requests that a phone sends, and
 * checks progress, prizes, tickets, offers, boosts and deadlines. A test usually starts a game
 * with Open, which takes the challenge from _ladder, and then sends the moves of both sides with
 * Play, Move or Pass. FindMove lets a Bot choose words from the stored game, so that they fit its
 * current state. What answers don't show is read, and some of it set up, inside _backend.Do. Time
 * passes only when a test advances _time, and _phone.Return then lets the phone come back at the
 * new hour.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class SoloChallengeTest : OnePlayerTest
{
    /// <summary>
    /// Counts the moves of both sides together: the opponent has the even indexes 0 to 8, and the
    /// player the odd ones 1 to 9. Bought moves go on from index 10.
    /// </summary>
    private const int Moves = 10;

    private static readonly HqxId Opponent = new(1073);

    /// <summary>
    /// The challenge whose id Open sends. InitializeAsync sets it to the first one, and tests that
    /// go on to another ladder must replace it before they call Open.
    /// </summary>
    private JToken _ladder = null!;

    // A Tuesday.
    public SoloChallengeTest()
        : base(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero)) { }

    public override async ValueTask InitializeAsync()
    {
        // The base goes first, because the lines below already need the phone and the backend.
        await base.InitializeAsync();
        _ladder = (await Fetch("SoloSeriesChallenge"))[0];
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo2_store_ftue", "test"));
    }

    /// <summary>
    /// Wins the five goals in order. Goal 1 is refused with 422 while goal 0 is unbeaten, and so is
    /// a second game for a goal whose first game still runs.
    /// </summary>
    [Fact]
    public async Task Each_opponent_opens_the_next_and_the_last_one_brings_a_box()
    {
        Assert.Equal(422, (await Open(goal: 1)).Status);
        for (var goal = 0; goal < 5; goal++)
        {
            var (status, game) = await Open(goal);
            Assert.True(status == 200, $"{game}");
            Assert.Equal(422, (await Open(goal)).Status);
            await Play((long)game.id, isWon: true);
        }
        // Progress is part of the fetched JSON, so the copy from before the games has to be
        // replaced.
        _ladder = (await Fetch("SoloSeriesChallenge"))[0];
        Assert.All(_ladder["progress"]!, goal => Assert.True((bool)goal["completed"]!));
        var stars = _ladder["progress"]!.Sum(goal => (int)goal["attempt_meta"]!["stars"]!);
        var (_, inventory) = await _phone.Ask(WebMethod.Get, "hqx/inventory_items");
        var boxes = ((JArray)inventory.claimable_items).Count(item =>
            $"{item["data"]!["package_identifier"]}".Contains("solo")
        );
        // One box comes for the finished ladder, one more from 7 stars and another at 15. With 9
        // stars that makes 2 boxes. The stars depend on the words that the bot finds, so the count
        // is derived and not fixed.
        Assert.Equal(1 + (stars >= 7 ? 1 : 0) + (stars == 15 ? 1 : 0), boxes);
        // They count for the goals of the week too, which ask for either stars or won games.
        var (_, personal) = await _phone.Ask(WebMethod.Get, "hqx/users/challenges?only_personal_challenges=true");
        var goals = ((JArray)personal.challenges).Single(challenge => $"{challenge["type"]}".Contains("Solo"));
        var ofWeek = goals["progress"]!.Last!;
        var isForStars = $"{ofWeek["type"]}".Contains("star");
        // A goal for stars stops at 12, so that 14 stars show as 12; a goal for games shows the 5
        // wins.
        Assert.Equal(isForStars ? Math.Min(stars, 12) : 5, (int)ofWeek["progress"]!);
        // Games of a few moves say nothing of whole ones.
        var (_, all) = await _phone.Ask(WebMethod.Get, $"hqx/stats/user?id={_ann}");
        Assert.Equal((5, 0), ((int)all[$"{_ann}"].gamesPlayed, (double)all[$"{_ann}"].averageGameScore));
    }

    /// <summary>
    /// Beats each ladder that is offered, then moves four weeks on to see that unclaimed boxes
    /// outlive the ladders.
    /// </summary>
    [Fact]
    public async Task Whoever_beats_everybody_wins_a_badge_and_his_boxes_wait_beyond_the_end()
    {
        foreach (var ladder in await Fetch("SoloSeriesChallenge"))
        {
            _ladder = ladder;
            for (var goal = 0; goal < 5; goal++)
            {
                // Checked before each game, the last one included, so only the final win can have
                // brought the badge.
                Assert.DoesNotContain(Badges.SoloOpponents, FindBadges());
                await Play((long)(await Open(goal)).Answer.id, isWon: true);
                _time.Advance(TimeSpan.FromHours(1));
                await _phone.Return();
            }
        }
        Assert.Contains(Badges.SoloOpponents, FindBadges());
        var last = (await Fetch("SoloSeriesChallenge")).Last!;
        Assert.Equal(Badges.SoloOpponents, (int)last["progress"]!.Last!["rewards"]!["badges"]!.First!["badge_id"]!);
        var prizes = (await Fetch("SoloSeriesSequenceChallenge"))[0]["interval_rewards"]!;
        // The wildcard searches all intervals, and the comparison demands that exactly one of them
        // carries a badge.
        Assert.Equal([Badges.SoloStars], prizes.SelectTokens("*.badge.badge_id").Select(static badge => (int)badge));

        _time.Advance(TimeSpan.FromDays(28));
        await _phone.Return();
        // Another id shows that new ladders have replaced the old ones, so the boxes found next
        // come from ladders that are gone.
        Assert.NotEqual((long)last["id"]!, (long)(await Fetch("SoloSeriesChallenge")).Last!["id"]!);
        var ids = (await FindBoxes()).Select(static box => $"{box["id"]}").ToList();
        Assert.True(ids.Count >= 3);
        // Several boxes are claimed in one request, with their ids joined by commas.
        Assert.Equal(200, (await Ask("inventory_items/claim", new { claimable_ids = string.Join(',', ids) })).Status);
        Assert.Empty(await FindBoxes());

        async Task<IEnumerable<JToken>> FindBoxes() =>
            ((JArray)(await _phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items).Where(
                static item => $"{item["data"]!["package_identifier"]}".Contains("solo")
            );

        List<int> FindBadges()
        {
            List<int> badges = [];
            // The query names no player and so reads the badges of everybody in this backend.
            _backend.Do(call => badges = call.Data.All($"select badge from badges", static row => row.GetInt32(0)));
            return badges;
        }
    }

    [Fact]
    public async Task Two_more_blank_tiles_lie_in_the_bag_of_some_weekends()
    {
        // Four days after the Tuesday of the constructor is a Saturday.
        _time.Advance(TimeSpan.FromDays(4));
        JToken? weekend;
        // Goes from Saturday to Saturday until a sequence carries tile bags. The loop has no limit
        // of its own and relies on the content to have such a weekend.
        while (
            (weekend = (await Fetch("SoloSeriesSequenceChallenge")).FirstOrDefault(one => one["tile_bags"] is JObject))
                is null
        )
        {
            _time.Advance(TimeSpan.FromDays(7));
            await _phone.Return();
        }
        // The sequence names its ladder in the subtype of its first progress entry. Both ids are
        // compared as text, so it doesn't matter whether the JSON holds numbers or strings.
        _ladder = (await Fetch("SoloSeriesChallenge")).Single(one =>
            $"{one["id"]}" == $"{weekend["progress"]![0]!["subtype"]}"
        );
        long game = (await Open(0)).Answer.id;
        _backend.Do(call =>
        {
            var simulation = Referee.Of(TestContent.Backend, Find(call, game), _ann).Simulation;
            // No move has been made yet, so both racks and the bag together still hold the tiles
            // of the game. After a move those on the board would be missing from the count.
            var tiles = Enumerable
                .Range(0, 2)
                .SelectMany(player => simulation.GetTileRackForPlayer(player).Tiles)
                .Concat(simulation.RemainingTileBag.Tiles);
            Assert.Equal(4, tiles.Count(static tile => tile.IsBlankTile));
        });
    }

    [Fact]
    public async Task Harder_opponents_cost_a_ticket_and_new_ones_come_with_time()
    {
        await Play((long)(await Open(0)).Answer.id, isWon: true);
        // The game against the first opponent has left all five tickets.
        Assert.Equal(5, await CountTickets());
        // Each lost game against the second opponent takes one ticket, from 4 left down to 0, and
        // the next game is refused.
        for (var tickets = 4; tickets >= 0; tickets--)
        {
            await Play((long)(await Open(1)).Answer.id, isWon: false);
            Assert.Equal(tickets, await CountTickets());
        }
        Assert.Equal(422, (await Open(1)).Status);
        _time.Advance(TimeSpan.FromMinutes(41));
        await _phone.Return();
        // After 41 minutes two tickets are back. Buying then fills them up to 5 for 30 coins,
        // however few are missing.
        Assert.Equal(2, await CountTickets());
        var coins = CountCoins();
        Assert.Equal(200, (await Ask("energy/purchase", new { energy_type = "solo_series_energy" })).Status);
        Assert.Equal((5, coins - 30), (await CountTickets(), CountCoins()));
    }

    /// <summary>
    /// Follows one offer from the lost game to the extra move, and then a second offer that is
    /// turned down.
    /// </summary>
    [Fact]
    public async Task Whoever_would_lose_can_buy_one_more_move()
    {
        long game = (await Open(0)).Answer.id;
        // Leaves the offer open, which Play would otherwise refuse.
        await Play(game, isWon: false, isRefused: false);
        _time.Advance(TimeSpan.FromHours(20));
        await _phone.Return();
        var coins = CountCoins();
        // The same answer is sent twice, as by a phone that repeats a request. Both succeed, but
        // only 20 coins are taken in all.
        for (var times = 0; times < 2; times++)
            Assert.Equal(200, (await AnswerOffer(game, uses: 1, delay: 86400)).Status);
        Assert.Equal(coins - 20, CountCoins());
        // The bought move gives each side one more turn, at indexes 10 and 11.
        await Pass(game, Opponent, Moves);
        await Pass(game, _ann, Moves + 1);
        // The next offer waits as long as the first one.
        _time.Advance(TimeSpan.FromHours(20));
        await _phone.Return();
        Assert.False(IsOver(game));
        // The uses are a total for the game, not an addition: 1 again, with no delay, buys nothing
        // more and ends the game.
        Assert.Equal(200, (await AnswerOffer(game, uses: 1, delay: 0)).Status);
        Assert.True(IsOver(game));
    }

    [Fact]
    public void Further_moves_cost_as_much_as_the_last_one_that_has_a_price()
    {
        const string moves =
            """{"db_extra_enabled": true, "extra_db_max_per_match": 4, "extra_db_coin_cost": [30, 40]}""";
        var content = TestContent.With(("lxo3_sochal_improvements_ms2", "additional_desperate_buy", moves));
        // The first move costs 20 even without this experiment's list. The four extra ones take 30
        // and 40 from it, and then repeat 40 because the list is at its end.
        Assert.Equal([20, 30, 40, 40, 40], new SoloRules(content).MovePrices);
    }

    [Fact]
    public async Task A_move_that_the_season_brings_makes_the_next_one_no_dearer()
    {
        // Writes the pass straight into the table, with the start of the current season as its
        // key, so it must match the backend's own clock.
        _backend.Do(call =>
            call.Data.Run(
                $"""
                insert into season_passes (player, season, is_plus)
                values ({_ann.Value}, {Seasons.StartOf(call.Now).ToUnixTimeSeconds()}, 1)
                """
            )
        );
        long game = (await Open(0)).Answer.id;
        await Play(game, isWon: false, isRefused: false);
        var paid = new List<int>();
        // The first extra move is taken by way of the season and costs nothing; the other two are
        // paid for with coins. Prices begin at 20 after the free one, so it doesn't count as a
        // step in the list.
        foreach (var way in (string?[])["rpp_desperate_buy", null, null])
        {
            var coins = CountCoins();
            Assert.Equal(200, (await AnswerOffer(game, uses: paid.Count + 1, delay: 86400, way)).Status);
            paid.Add(coins - CountCoins());
            // The count of paid has already grown here, so the rounds use the indexes 10 and 11,
            // then 12 and 13, then 14 and 15.
            await Pass(game, Opponent, Moves + 2 * paid.Count - 2);
            await Pass(game, _ann, Moves + 2 * paid.Count - 1);
        }
        Assert.Equal([0, 20, 30], paid);
    }

    /// <summary>
    /// The two cases lie on either side of one day, which is also the delay of 86400 seconds that
    /// the other tests send.
    /// </summary>
    [Theory]
    [InlineData(1.1, true)]
    [InlineData(0.5, false)]
    public async Task A_lost_game_that_nobody_answers_ends_by_itself(double days, bool isOver)
    {
        long game = (await Open(0)).Answer.id;
        await Play(game, isWon: false, isRefused: false);
        _time.Advance(TimeSpan.FromDays(days));
        await _phone.Return();
        Assert.Equal(isOver, IsOver(game));
    }

    /// <summary>Opponents ease up for each game that somebody has lost to them, and clients count those.</summary>
    [Theory]
    [InlineData(15, true)]
    [InlineData(35, false)]
    public async Task A_finished_game_is_told_of_as_long_as_its_ladder_runs(int days, bool isTold)
    {
        long game = (await Open(0)).Answer.id;
        await Play(game, isWon: false);
        // The other tests find a new ladder after 28 days, so 15 days fall within the ladder's
        // time and 35 beyond it.
        _time.Advance(TimeSpan.FromDays(days));
        await _phone.Return();
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/games");
        Assert.Equal(isTold, ((JArray)answer.user.server_game_ids).Any(id => (long)id == game));
    }

    /// <summary>
    /// The game is left without a single move, so nothing but the end of its ladder can finish it.
    /// </summary>
    [Fact]
    public async Task Open_games_end_with_their_ladder_and_the_next_one_is_there()
    {
        long game = (await Open(0)).Answer.id;
        _time.Advance(TimeSpan.FromDays(28));
        await _phone.Return();
        Assert.True(IsOver(game));
        var next = (await Fetch("SoloSeriesChallenge"))[0];
        Assert.NotEqual((long)_ladder["id"]!, (long)next["id"]!);
        _ladder = next;
        Assert.Equal(200, (await Open(0)).Status);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(8, false)]
    public async Task The_last_word_of_a_game_counts_some_days_after_its_ladder(int days, bool isTaken)
    {
        long game = (await Open(0)).Answer.id;
        // Sends nine of the ten moves: the opponent passes at the even indexes and the player
        // scores at the odd ones. What remains is the player's last move, which wins the game.
        for (var index = 0; index < Moves - 1; index++)
            await (index % 2 == 0 ? Pass(game, Opponent, index) : Move(game, _ann));
        // The word is chosen while the ladder still runs and held back, like one from a phone that
        // was offline.
        var word = FindMove(game, _ann);
        var end = DateTimeOffset.FromUnixTimeSeconds((long)_ladder["ended_at"]!);
        // Advancing by the difference puts the clock exactly the given number of days after the
        // end, whatever time it was before.
        _time.Advance(end.AddDays(days) - _time.GetUtcNow());
        await _phone.Return();
        // Clients tell by it that nothing was wrong with the move.
        Assert.Equal(isTaken ? 200 : 409, (await Ask("moves", new { move = word })).Status);
        // The goals of the ladder's last week go by it.
        _backend.Do(call =>
            Assert.Equal(isTaken ? 1 : 0, SoloChallenges.CountWins(call, _ann, 0, end.ToUnixTimeSeconds()))
        );
    }

    /// <summary>
    /// The game starts while the clock is ten days ahead, so its start lies in the future once the
    /// clock goes back. It must stay open until its ladder really ends, which is tested one hour
    /// before.
    /// </summary>
    [Fact]
    public async Task A_clock_that_is_put_right_ends_no_game()
    {
        _time.Advance(TimeSpan.FromDays(10));
        await _phone.Return();
        long game = (await Open(0)).Answer.id;
        _time.Advance(TimeSpan.FromDays(-10));
        await _phone.Return();
        var end = DateTimeOffset.FromUnixTimeSeconds((long)_ladder["ended_at"]!);
        _time.Advance(end.AddHours(-1) - _time.GetUtcNow());
        await _phone.Return();
        Assert.False(IsOver(game));
    }

    [Fact]
    public async Task Wins_in_a_row_make_tiles_of_the_next_game_count_more()
    {
        for (var goal = 0; goal < 3; goal++)
            await Play((long)(await Open(goal)).Answer.id, isWon: true);
        long game = (await Open(3)).Answer.id;
        // The opponent has the first move, and a boost belongs to the player's own turn.
        await Pass(game, Opponent, 0);
        var boost = NewBoost(game, BoostType.Streaks, PartialMoveType.TileBoostStreaks, step: 0);
        var (status, answer) = await Ask("inventory_items/use", boost);
        // Three wins have earned the boost, which works once; the same request again gets 422.
        Assert.True(status == 200, $"{answer}");
        Assert.Equal(422, (await Ask("inventory_items/use", boost)).Status);
        // The bot finds its word in the stored game, boost included, and the backend must agree
        // with the result.
        await Move(game, _ann);
    }

    [Fact]
    public async Task A_tile_boost_works_once_in_a_turn_and_is_used_up_by_it()
    {
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo3_tile_boost_powerup_ftue", "boosts"));
        long game = (await Open(0)).Answer.id;
        await Pass(game, Opponent, 0);
        // Four tiles are one too many; the default of NewBoost is three.
        var tooMany = NewBoost(game, BoostType.Powerup, PartialMoveType.TileBoostPowerup, step: 0, tiles: 4);
        Assert.Equal(422, (await Ask("inventory_items/use", tooMany)).Status);
        // The second request has the next step number and would be in order but for the boost
        // already used in this turn.
        for (var step = 0; step < 2; step++)
        {
            var boost = NewBoost(game, BoostType.Powerup, PartialMoveType.TileBoostPowerup, step);
            var (status, answer) = await Ask("inventory_items/use", boost);
            Assert.True(status == (step == 0 ? 200 : 422), $"{answer}");
        }
        // Counted after the refused requests, so a charge for one of them would show here.
        _backend.Do(call => Assert.Equal(2, call.Feature<Wallet>().Count(call, _ann, "tile_boost_powerup")));
        await Move(game, _ann);

        // Index 0 was the opponent's pass and index 1 the player's word, so this pass is move 2.
        // In the new turn steps start at 0 again.
        await Pass(game, Opponent, 2);
        var next = NewBoost(game, BoostType.Powerup, PartialMoveType.TileBoostPowerup, step: 0);
        Assert.Equal(200, (await Ask("inventory_items/use", next)).Status);
        await Move(game, _ann);
    }

    [Fact]
    public async Task Ice_lies_where_it_can_for_as_long_as_the_game_says()
    {
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo3_tile_freeze_ftue", "ice"));
        long game = (await Open(0)).Answer.id;
        await Pass(game, Opponent, 0);
        // One move has been made, so the turn is 1. This cross and the next are whole ones, and
        // fail by naming turns 0 and 3.
        await Freeze(422, turn: 0, [5, 5], [5, 4], [5, 6], [4, 5], [6, 5]);
        await Freeze(422, turn: 3, [5, 5], [5, 4], [5, 6], [4, 5], [6, 5]);
        // Away from the edge the cross needs all its five squares: here one is missing, and in the
        // next request one lies apart from the rest.
        await Freeze(422, turn: 1, [5, 5], [5, 4], [5, 6], [4, 5]);
        await Freeze(422, turn: 1, [5, 5], [5, 4], [5, 6], [4, 5], [7, 5]);
        // A square outside the board is refused, but the corner that follows is accepted with the
        // three squares of its cross that exist.
        await Freeze(422, turn: 1, [-1, 0], [0, 0]);
        await Freeze(200, turn: 1, [0, 0], [0, 1], [1, 0]);
        // A whole cross in the right turn is still refused, since ice has already been laid in it.
        await Freeze(422, turn: 1, [9, 9], [9, 8], [9, 10], [8, 9], [10, 9]);
        _backend.Do(call => Assert.Equal(2, call.Feature<Wallet>().Count(call, _ann, "tile_freeze_product")));
        await Move(game, _ann);

        async Task Freeze(int status, int turn, params int[][] squares)
        {
            var ice = new { start_turn = turn, coordinates = squares };
            var data = new { move_index = turn, tile_freeze_info = ice };
            var use = new
            {
                product_identifier = "tile_freeze_product",
                game_id = game,
                data,
            };
            Assert.Equal(status, (await Ask("inventory_items/use", use)).Status);
        }
    }

    /// <summary>
    /// Builds the request as a phone would: it applies the boost to a simulation of the stored game
    /// and copies tiles and checksum from the record of it. Tiles are taken from the front of the
    /// rack, so a larger number only makes the request longer.
    /// </summary>
    private object NewBoost(long game, BoostType type, string product, int step, int tiles = 3)
    {
        object boost = new { };
        _backend.Do(call =>
        {
            var stored = Find(call, game);
            var simulation = Referee.Of(TestContent.Backend, stored, _ann).Simulation;
            var chosen = simulation.GetLocalPlayerTileRack().Tiles.Take(tiles);
            var move = new GameSimulation.TileBoostMove(chosen, type);
            // Has to come before CreateMoveData, so that the checksum describes the board with the
            // boost on it.
            move.Apply(simulation);
            var record = move.CreateMoveData(simulation, product);
            boost = new
            {
                product_identifier = record.Type,
                game_id = game,
                data = new
                {
                    tile_ids = record.Metadata!.TileIds,
                    move_index = stored.Moves.Count,
                    partial_move_index = step,
                    board_checksum = record.BoardChecksum,
                },
            };
        });
        return boost;
    }

    private async Task<JArray> Fetch(string type) =>
        (JArray)(await _phone.Ask(WebMethod.Get, $"hqx/users/challenges?challenge_types={type}")).Answer.challenges;

    private Task<(int Status, dynamic Answer)> Ask(string path, object body) =>
        _phone.Ask(WebMethod.Post, $"hqx/{path}", body);

    /// <summary>
    /// Returns the status unchecked, because several tests expect a refusal. The goal index counts
    /// from 0.
    /// </summary>
    private Task<(int Status, dynamic Answer)> Open(int goal) =>
        Ask(
            "games",
            new
            {
                create_type = "FastSoloSeries",
                opponent_id = Opponent.Value,
                swap_creator = true,
                game = new { game_data = new { challenge_id = (int)_ladder["id"]!, goal_index = goal } },
            }
        );

    /// <summary>One plays as well as possible, and the other passes.</summary>
    private async Task Play(long game, bool isWon, bool isRefused = true)
    {
        for (var index = 0; index < Moves; index++)
        {
            var player = index % 2 == 0 ? Opponent : _ann;
            // Reads as (player == _ann) == isWon. For a win the player's turns get words; for a
            // loss the opponent's do, and the player passes.
            if (player == _ann == isWon)
                await Move(game, player);
            else
                await Pass(game, player, index);
        }
        // A lost game waits for an answer to its offer. Refusing it ends the game; with isRefused
        // false the game stays open, and the check below is left out.
        if (!isWon && isRefused)
            await AnswerOffer(game, uses: 0, delay: 0);
        if (isRefused)
            Assert.True(IsOver(game));
    }

    private async Task Move(long game, HqxId player)
    {
        var (status, answer) = await Ask("moves", new { move = FindMove(game, player) });
        Assert.True(status == 200, $"{answer}");
    }

    private MoveParams FindMove(long game, HqxId player)
    {
        var move = new MoveParams();
        // Works on the game as it is stored at this moment, so each earlier move must have been
        // answered before. The seed is fixed, and the same position gives the same word.
        _backend.Do(call =>
        {
            var simulation = Referee.Of(TestContent.Backend, Find(call, game), player).Simulation;
            move = MoveParams.FromMoveData(new Bot().PlayTurn(simulation, player, new Random(1)));
            move.UserId = player;
            // Read after the turn, since only then does the simulation know whether this move has
            // ended the game.
            move.CreateWinMove = simulation.IsGameOverState;
        });
        return move;
    }

    /// <summary>
    /// A move without any tiles. The caller must give the right index, which FindMove takes from
    /// the game instead.
    /// </summary>
    private async Task Pass(long game, HqxId player, int index)
    {
        var move = new MoveParams
        {
            GameId = game,
            UserId = player,
            MoveIndex = index,
        };
        var (status, answer) = await Ask("moves", new { move });
        Assert.True(status == 200, $"{answer}");
    }

    private async Task<int> CountTickets() =>
        (await _phone.Ask(WebMethod.Get, "hqx/users/current_energy")).Answer.energies.solo_series_energy.energy;

    private int CountCoins()
    {
        var coins = 0;
        _backend.Do(call => coins = call.Feature<Wallet>().Count(call, _ann, Wallet.Coins));
        return coins;
    }

    /// <summary>
    /// Only reads what is stored. Tests that wait for a deadline therefore let the phone return
    /// first.
    /// </summary>
    private bool IsOver(long game)
    {
        var isOver = false;
        _backend.Do(call => isOver = Find(call, game).IsOver);
        return isOver;
    }

    /// <summary>
    /// The game must exist; callers pass ids that Open has returned.
    /// </summary>
    private static StoredGame Find(Call call, long game) => call.Feature<GameStore>().Find(call, game)!;
}
