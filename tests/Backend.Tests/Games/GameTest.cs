using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class GameTest : IAsyncLifetime
{
    private static readonly HqxId Hoot = new(1001);

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _annsPhone;
    private readonly Phone _bensPhone;
    private Seat _ann = null!;
    private Seat _ben = null!;

    public GameTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _annsPhone = new Phone(_backend);
        _bensPhone = new Phone(_backend);
    }

    public async ValueTask InitializeAsync()
    {
        _ann = new Seat(_annsPhone, new HqxId(await _annsPhone.Play()));
        _ben = new Seat(_bensPhone, new HqxId(await _bensPhone.Play()));
    }

    [Fact]
    public async Task Two_players_play_a_whole_game()
    {
        var game = await Open(_ben.Player);
        for (var turn = 0; !await IsOver(game); turn++)
        {
            var seat = turn % 2 == 0 ? _ann : _ben;
            var (status, answer) = await seat.Send(await seat.Think(game));
            Assert.True(status == 200, $"{answer}");
        }
        var ended = await _ben.Fetch(game);
        var simulation = Seat.Replay(ended, _ben.Player);
        Assert.True(simulation.IsGameOver);
        Assert.Equal(ended.MovesCount, ended.Moves!.Count);
        var winner = simulation.WinningPlayerIndex == 0 ? _ann.Player.Value : _ben.Player.Value;
        Assert.Equal(winner, ended.Moves[^1].ToX);
        Assert.Equal([simulation.GetScoreForPlayer(1), simulation.GetScoreForPlayer(0)], ended.FinalScores!);

        var (_, rivals) = await _annsPhone.Ask(WebMethod.Get, $"hqx/users/user_rivalries?user_ids={_ben.Player}");
        var rivalry = rivals[$"{_ben.Player}"];
        Assert.Equal(
            (winner, 1, 1),
            ((long)rivalry.recent_winner_1, (int)(rivalry.wins + rivalry.losses), (int)rivalry.streak)
        );
        Assert.Equal(simulation.GetScoreForPlayer(0), (float)rivalry.average_game_score_user);

        var pair = $"{_ann.Player},{_ben.Player}";
        var (_, both) = await _bensPhone.Ask(
            WebMethod.Get,
            $"hqx/stats/users?users_target={pair}&users_subject={pair}"
        );
        var (anns, bens) = (both[$"{_ann.Player}_{_ben.Player}"], both[$"{_ben.Player}_{_ann.Player}"]);
        Assert.Equal(1, (double)(anns.dlPlayed + bens.dlPlayed), 0.001);
        Assert.Equal((int)anns.lastGameScoreAgainst.score, (int)bens.lastGameScoreAgainst.oppScore);

        var (_, all) = await _bensPhone.Ask(WebMethod.Get, $"hqx/stats/user?id={_ann.Player}");
        var placed = ended.Moves.Where(move => move.UserId == _ann.Player && move.Words is { Length: > 0 }).ToList();
        var stats = all[$"{_ann.Player}"];
        Assert.Equal(
            (placed.Count, placed.Max(move => move.Points)),
            ((int)stats.totalMoves, (int)stats.topMove.score)
        );
        Assert.Equal(placed.Average(move => move.Points), (double)stats.moveScoreGraph["5"], 0.001);

        _backend.Do(call => call.Forget(_ben.Player));
        var (_, after) = await _annsPhone.Ask(WebMethod.Get, $"hqx/stats/user?id={_ann.Player}");
        Assert.Equal($"{stats}", $"{after[$"{_ann.Player}"]}");
    }

    [Fact]
    public async Task Of_the_short_words_those_of_the_players_own_language_count()
    {
        foreach (var word in (string[])["OX", "AM", "ZU"])
            _backend.Do(call =>
                call.Data.Run($"insert into played_words values ({_ann.Player.Value}, {word}, {word.Length}, 0)")
            );
        var (_, all) = await _annsPhone.Ask(WebMethod.Get, $"hqx/stats/user?id={_ann.Player}");
        var stats = all[$"{_ann.Player}"];
        Assert.Equal((3, 2), ((int)stats.uniqueWordsCount, (int)stats.unique2LetterWordsCount));
    }

    [Fact]
    public async Task Practice_partners_are_always_there()
    {
        _time.Advance(TimeSpan.FromHours(5));
        var (_, times) = await _annsPhone.Ask(WebMethod.Post, $"hqx/users/presence?ids={Hoot},{_ben.Player}");
        Assert.Equal(_time.GetUtcNow().ToUnixTimeSeconds(), (long)times[$"{Hoot}"]);
        Assert.True((long)times[$"{Hoot}"] > (long)times[$"{_ben.Player}"]);
    }

    [Fact]
    public async Task A_move_counts_once_and_only_if_it_is_right()
    {
        var game = await Open(_ben.Player);
        var good = await _ann.Think(game);
        var wrong = new Dictionary<string, Action<MoveParams>>
        {
            ["score"] = move => move.Points++,
            ["checksum"] = move => move.BoardChecksum ^= 1,
            ["place"] = move => (move.FromX, move.ToX) = (0, move.ToX - move.FromX),
            ["gap"] = move => move.MoveIndex = 1,
            ["player"] = move => move.UserId = _ben.Player,
            ["game"] = move => move.GameId = 77,
            ["tiles"] = move => move.Text = "1,2,3,",
            ["rubbish"] = move => move.Text = "x",
            ["column"] = move => move.FromX = 1000,
            ["time"] = move => (move.FromX, move.FromY, move.ToX, move.ToY) = (99, 99, 99, 99),
            ["end"] = move => move.FromX = 100,
        };
        foreach (var (what, spoil) in wrong)
        {
            var bad = await _ann.Think(game);
            spoil(bad);
            Assert.True((await _ann.Send(bad)).Status == 422, what);
        }
        Assert.Equal(422, (await _ben.Send(Pass(game, _ben.Player, 0))).Status);

        var (_, first) = await _ann.Send(good);
        var (_, second) = await _ann.Send(good);
        Assert.Equal((long)first.move.id, (long)second.move.id);
        Assert.Equal(422, (await _ann.Send(Pass(game, _ann.Player, 0))).Status);
        Assert.Single((await _ben.Fetch(game)).Moves!);
    }

    [Fact]
    public async Task A_game_goes_on_around_a_word_that_no_list_has_any_more()
    {
        var game = await Open(_ben.Player);
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            stored.Viewer = _ann.Player;
            var simulation = Seat.Replay(stored);
            var word = Lay(simulation, count: 3, x: 6);
            var unknown = new List<string>();
            simulation.GetInvalidWords(word, unknown);
            Assert.Single(unknown);
            var move = new GameSimulation.NormalMove(word);
            Assert.True(move.Apply(simulation));
            var record = move.CreateMoveData(simulation);
            (record.GameId, record.UserId) = (game, _ann.Player);
            call.Feature<GameStore>().Add(call, stored, record);
        });

        var board = Seat.Replay(await _ben.Fetch(game), _ben.Player);
        var longer = new GameSimulation.NormalMove(Lay(board, count: 1, x: 9));
        Assert.True(longer.Apply(board));
        var sent = MoveParams.FromMoveData(longer.CreateMoveData(board));
        sent.UserId = _ben.Player;
        var (status, answer) = await _ben.Send(sent);
        Assert.Equal(422, status);
        Assert.StartsWith("no such word: ", (string)answer.reason);

        for (var turn = 1; !await IsOver(game); turn++)
        {
            var seat = turn % 2 == 0 ? _ann : _ben;
            (status, answer) = await seat.Send(await seat.Think(game));
            Assert.True(status == 200, $"{answer}");
        }
        Assert.True((await _ann.Fetch(game)).Moves!.Count > 10);

        static List<TileMove> Lay(GameSimulation simulation, int count, int x) =>
            [
                .. simulation
                    .GetLocalPlayerTileRack()
                    .Tiles.Where(static tile => !tile.IsBlankTile)
                    .TakeLast(count)
                    .Select((tile, i) => new TileMove(tile, new(x + i, 7), wordIndex: -1)),
            ];
    }

    [Fact]
    public async Task No_tile_may_lie_on_a_blocked_square()
    {
        var game = await Open(_ben.Player);
        var move = await _ann.Think(game);
        _backend.Do(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game)!;
            var blocked = Enumerable.Repeat((int)BoardBonusTileType.BoardBonusTileBlocker, 15);
            var rows = Enumerable.Range(0, 15).Select(_ => blocked.ToArray()).ToArray();
            rows[7][7] = (int)BoardBonusTileType.BoardBonusMiddleClassic;
            stored.Data.Board = new BoardLayout { Layout = rows };
            call.Feature<GameStore>().Save(call, stored);
        });
        var (status, answer) = await _ann.Send(move);
        Assert.Equal((422, "a tile lies on a blocked square"), (status, (string)answer.reason));
    }

    [Fact]
    public async Task Who_creates_a_game_says_nothing_of_its_moves()
    {
        var request =
            """{"opponent_id":1101,"game":{"game_data":{"game_lang":"de","intermediate_state":{"partial_moves":[null]}}}}""";
        var (_, game) = await _annsPhone.Ask(WebMethod.Post, "hqx/games", Newtonsoft.Json.Linq.JObject.Parse(request));
        Assert.Equal(("de", null), ((string)game.game_data.game_lang, (object?)game.game_data.intermediate_state));
    }

    [Fact]
    public async Task A_game_rests_while_one_has_blocked_the_other_and_has_all_its_time_again_afterwards()
    {
        var game = await Open(_ben.Player);
        _time.Advance(TimeSpan.FromDays(10));
        await _annsPhone.Return();
        object blocked = new { hqx_users = new[] { new { hqx_id = _ben.Player.Value } } };
        await _annsPhone.Ask(WebMethod.Post, "networkaccount/block", blocked);
        _time.Advance(TimeSpan.FromDays(30));
        _backend.Do(call =>
        {
            call.Player = _ann.Player;
            Blocks.End(call, _ben.Player);
        });
        var rested = _time.GetUtcNow().ToUnixTimeSeconds();
        _time.Advance(TimeSpan.FromDays(13));
        await _annsPhone.Return();
        Assert.False(await IsOver(game));
        Assert.Equal(rested, (await _ann.Fetch(game)).RestedUntil);
        _time.Advance(TimeSpan.FromDays(2));
        await _annsPhone.Return();
        Assert.True(await IsOver(game));
    }

    [Theory]
    [InlineData(403)]
    [InlineData(423)]
    public async Task Nobody_loses_a_game_on_time_in_which_he_was_not_allowed_to_play(int status)
    {
        var game = await Open(_ben.Player);
        _time.Advance(TimeSpan.FromDays(10));
        _backend.Do(call =>
            call.Data.Run($"insert into restrictions (player, status) values ({_ann.Player.Value}, {status})")
        );
        _time.Advance(TimeSpan.FromDays(30));
        await _bensPhone.Return();
        _backend.Do(call => call.Data.Run($"delete from restrictions"));
        _time.Advance(TimeSpan.FromDays(1));
        await _annsPhone.Return();
        await _annsPhone.Ask(WebMethod.Get, "hqx/games");
        Assert.Equal(_time.GetUtcNow().ToUnixTimeSeconds(), (await _ann.Fetch(game)).RestedUntil);
        _time.Advance(TimeSpan.FromDays(13));
        await _annsPhone.Return();
        Assert.False(await IsOver(game));
        _time.Advance(TimeSpan.FromDays(2));
        await _annsPhone.Return();
        Assert.True(await IsOver(game));
    }

    [Fact]
    public async Task What_is_due_waits_for_a_disk_that_takes_nothing()
    {
        var game = await Open(_ben.Player);
        _backend.Do(call => call.Data.Script("pragma query_only = 1"));
        _time.Advance(TimeSpan.FromDays(15));
        _backend.Do(call => call.Data.Script("pragma query_only = 0"));
        _time.Advance(TimeSpan.FromMinutes(1));
        await _annsPhone.Return();
        Assert.True(await IsOver(game));
    }

    [Fact]
    public async Task A_poll_brings_what_is_new()
    {
        var game = await Open(_ben.Player);
        var other = await Open(_ben.Player);
        var (_, move) = await _ann.Send(await _ann.Think(game));
        var (_, all) = await _bensPhone.Ask(WebMethod.Get, "hqx/games");
        Assert.Equal(
            (2, game, other),
            (
                (int)all.games.Count,
                (long)all.user.your_turn_server_game_ids[0],
                (long)all.user.their_turn_server_game_ids[0]
            )
        );
        var (_, none) = await _bensPhone.Ask(WebMethod.Get, $"hqx/games?moves_since={move.move.id}");
        Assert.Equal((0, 2), ((int)none.games.Count, (int)none.user.server_game_ids.Count));
        await _ben.Send(await _ben.Think(game));
        var (_, news) = await _annsPhone.Ask(WebMethod.Get, $"hqx/games?moves_since={move.move.id}");
        Assert.Equal(
            (1, 1, 2),
            ((int)news.games.Count, (int)news.games[0].moves.Count, (int)news.games[0].moves_count)
        );
    }

    [Fact]
    public async Task Who_gives_up_may_not_know_what_was_played_meanwhile()
    {
        var game = await Open(_ben.Player);
        await _ann.Send(await _ann.Think(game));
        await _ben.Send(await _ben.Think(game));
        var resignation = Pass(game, _ann.Player, index: 1);
        resignation.FromX = BoardConstants.MetaMoveResign;
        for (var time = 0; time < 2; time++)
        {
            var (status, answer) = await _ann.Send(resignation);
            Assert.Equal((200, 2), (status, (int)answer.move.move_index));
        }
        Assert.Equal(3, (await _ben.Fetch(game)).MovesCount);
    }

    [Fact]
    public async Task Who_both_want_a_rematch_sit_down_at_one_board()
    {
        var last = await Open(_ben.Player);
        // Asked for at the same moment, both would be one.
        _time.Advance(TimeSpan.FromHours(1));
        var first = await Rematch(_bensPhone, _ann.Player);
        Assert.Equal(first, await Rematch(_annsPhone, _ben.Player));
        Assert.Equal(_ben.Player, (await _ann.Fetch(first)).CreatedByUserId);

        await _ann.Send(
            new()
            {
                GameId = first,
                UserId = _ann.Player,
                FromX = BoardConstants.MetaMoveResign,
            }
        );
        var second = await Rematch(_annsPhone, _ben.Player);
        Assert.NotEqual(first, second);
        // On his other device, and by the other player.
        Assert.Equal(second, await Rematch(_annsPhone, _ben.Player));
        Assert.Equal(second, await Rematch(_bensPhone, _ann.Player));

        async Task<long> Rematch(Phone phone, HqxId opponent)
        {
            var request = new
            {
                create_type = "Rematch",
                opponent_id = opponent.Value,
                previous_game_id = last,
            };
            return (long)(await phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
        }
    }

    [Fact]
    public async Task A_game_that_was_asked_for_before_the_last_one_was_over_is_no_rematch_of_it()
    {
        var last = await Open(_ben.Player);
        await _ann.Send(await _ann.Think(last));
        var other = await Open(_ben.Player);
        _time.Advance(TimeSpan.FromSeconds(10));
        var resignation = Pass(last, _ben.Player, index: 1);
        resignation.FromX = BoardConstants.MetaMoveResign;
        await _ben.Send(resignation);
        var rematch = await Rematch(_bensPhone, _ann.Player);
        Assert.NotEqual(other, rematch);
        Assert.Equal(rematch, await Rematch(_annsPhone, _ben.Player));

        async Task<long> Rematch(Phone phone, HqxId opponent)
        {
            var request = new
            {
                create_type = "Rematch",
                opponent_id = opponent.Value,
                previous_game_id = last,
                game = new { game_data = new { game_lang = "en" } },
            };
            return (long)(await phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
        }
    }

    /// <summary>His game may hear of the end only after he has paid.</summary>
    [Fact]
    public async Task A_clue_for_a_turn_that_the_end_has_taken_away_stays_the_players()
    {
        var game = await Open(_ben.Player);
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann.Player, "lxo3_word_finder_ftue", "gift"));
        Assert.Equal((200, 2), await Use(0));
        await _ann.Send(await _ann.Think(game));
        await _ben.Send(await _ben.Think(game));
        var resignation = Pass(game, _ben.Player, index: 2);
        resignation.FromX = BoardConstants.MetaMoveResign;
        await _ben.Send(resignation);
        Assert.Equal((409, 2), await Use(2));
        // That word was laid with its help.
        Assert.Equal((200, 1), await Use(0));

        async Task<(int Status, int Left)> Use(int turn)
        {
            var use = new
            {
                product_identifier = "word_finder_product",
                game_id = game,
                data = new { move_index = turn },
            };
            var (status, _) = await _annsPhone.Ask(WebMethod.Post, "hqx/inventory_items/use", use);
            var left = 0;
            _backend.Do(call => left = call.Feature<Wallet>().Count(call, _ann.Player, "word_finder_product"));
            return (status, left);
        }
    }

    [Theory]
    [InlineData(0, "en", false, true)]
    [InlineData(61, "en", false, false)]
    [InlineData(0, "de", false, true)]
    [InlineData(61, "de", false, false)]
    [InlineData(0, "en", true, false)]
    public async Task Who_ask_each_other_at_the_same_moment_get_one_game(
        int secondsLater,
        string language,
        bool hasMoved,
        bool isOne
    )
    {
        var first = await Ask(_annsPhone, _ben.Player, "en");
        if (hasMoved)
            await _ann.Send(await _ann.Think(first));
        _time.Advance(TimeSpan.FromSeconds(secondsLater));
        Assert.Equal(isOne, first == await Ask(_bensPhone, _ann.Player, language));

        static async Task<long> Ask(Phone phone, HqxId opponent, string language)
        {
            var request = new
            {
                create_type = "Manual",
                opponent_id = opponent.Value,
                game = new { game_data = new { game_lang = language } },
            };
            return (long)(await phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
        }
    }

    [Fact]
    public async Task Who_lets_the_time_pass_resigns_once()
    {
        var game = await Open(_ben.Player);
        await _ann.Send(await _ann.Think(game));
        await _ben.Send(await _ben.Think(game));
        _time.Advance(TimeSpan.FromDays(13));
        await _annsPhone.Return();
        Assert.False(await IsOver(game));
        _time.Advance(TimeSpan.FromDays(2));
        var ended = await _ann.Fetch(game);
        Assert.Equal(3, ended.MovesCount);
        Assert.True(ended.Moves![2].IsAutoResign);
        Assert.Equal(_ann.Player, ended.Moves[2].UserId);
    }

    [Fact]
    public async Task What_a_clock_that_was_ahead_has_ended_goes_from_the_list_when_it_is_right_again()
    {
        var game = await Open(_ben.Player);
        _time.Advance(TimeSpan.FromDays(15));
        await _annsPhone.Return();
        Assert.True(await IsOver(game));
        Assert.Equal(1, await Count());
        _time.Advance(TimeSpan.FromDays(-15));
        Assert.Equal(0, await Count());

        async Task<int> Count() =>
            (int)(await _annsPhone.Ask(WebMethod.Get, "hqx/games")).Answer.user.server_game_ids.Count;
    }

    [Fact]
    public async Task A_favourable_hand_makes_a_word_but_never_against_people()
    {
        Assert.Null((await Ask(_ben.Player)).game_data.starting_tile_rack_word);
        var answer = await Ask(Hoot);
        var simulation = Seat.Replay(await _ann.Fetch((long)answer.id), _ann.Player);
        var letters = simulation
            .GetLocalPlayerTileRack()
            .Tiles.Select(tile => simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)!.Lowercase);
        var word = (string)answer.game_data.starting_tile_rack_word;
        Assert.Equal(string.Concat(word.ToLowerInvariant().Order()), string.Concat(letters.Order()));

        async Task<dynamic> Ask(HqxId opponent)
        {
            var request = new
            {
                opponent_id = opponent.Value,
                random_seed = 5,
                game = new { game_data = new { practice_partner_fh = true } },
            };
            return (await _annsPhone.Ask(WebMethod.Post, "hqx/games", request)).Answer;
        }
    }

    [Fact]
    public async Task Whoever_has_never_played_finds_words_in_the_first_hand_and_vowels_in_the_next()
    {
        for (var seed = 30; seed < 50; seed++)
        {
            var simulation = Seat.Replay(await Open(seed), _ann.Player);
            var moves = new GBBotMoveSelector();
            new Bot(dictSubset: 1).FindPossibleMoves(simulation, moves);
            var words = moves
                .Moves.Where(static move => move.Word.Length > 4)
                .DistinctBy(static move => move.LocalizedWord);
            Assert.True(words.Count() > 10, $"With {seed} the hand is hard.");
            for (var turn = 0; turn < 7; turn++)
            {
                var hand = string.Concat(simulation.GetLocalPlayerTileRack().Tiles.Select(LetterOf));
                Assert.True(hand.AsSpan().ContainsAny(" AEIOU"), $"With {seed} he has {hand} after {turn} moves.");
                new Bot(dictSubset: 1).PlayTurn(simulation, turn % 2 == 0 ? _ann.Player : Hoot, new Random(1));
            }

            string LetterOf(GameboardTile tile) => simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)!.Text;
        }
        var game = await Open(20);
        Assert.Equal(200, (await _ann.Send(await _ann.Think(game.Id!.Value))).Status);
        Assert.Equal(21, (await Open(21)).RandomSeed);

        async Task<GameResponse> Open(int seed)
        {
            var request = new { opponent_id = Hoot.Value, random_seed = seed };
            return await _ann.Fetch((long)(await _annsPhone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id);
        }
    }

    [Fact]
    public async Task Two_people_find_words_in_their_first_hands_if_one_of_them_has_never_played()
    {
        await _ann.Send(await _ann.Think(await Open(Hoot)));
        for (var guest = 0; guest < 10; guest++)
        {
            var opponent = new HqxId(await new Phone(_backend).Play());
            var simulation = Seat.Replay(await _ann.Fetch(await Open(opponent)), _ann.Player);
            for (var seat = 0; seat < 2; seat++)
            {
                var moves = new GBBotMoveSelector();
                simulation.GetAllPossibleMoves(moves, seat);
                Assert.Contains(moves.Moves, static move => move.Word.Length > 4);
            }
        }
    }

    [Fact]
    public async Task Nobody_begins_with_vowels_or_consonants_alone()
    {
        await _ann.Send(await _ann.Think(await Open(Hoot)));
        for (var seed = 0; seed < 40; seed++)
        {
            var request = new { opponent_id = Hoot.Value, random_seed = seed };
            var game = (long)(await _annsPhone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
            var simulation = Seat.Replay(await _ann.Fetch(game), _ann.Player);
            for (var seat = 0; seat < 2; seat++)
            {
                var hand = string.Concat(
                    simulation
                        .GetTileRackForPlayer(seat)
                        .Tiles.Select(tile => simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)!.Text)
                );
                Assert.True(hand.AsSpan().ContainsAny(" AEIOU"), $"With {seed} somebody has {hand}.");
                Assert.True(hand.AsSpan().ContainsAnyExcept(" AEIOU"), $"With {seed} somebody has {hand}.");
            }
        }
    }

    [Fact]
    public async Task One_more_game_than_the_most_can_be_begun()
    {
        var one = new { opponent_id = Hoot.Value, create_type = "FastDiscover" };
        for (var games = 0; games <= 50; games++)
            Assert.Equal(200, (await _annsPhone.Ask(WebMethod.Post, "hqx/games", one)).Status);
        var refused = await _annsPhone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = _ben.Player.Value });
        Assert.Equal(412, refused.Status);
        // Solo games don't count. This one lacks only its ladder.
        long computer = 0;
        _backend.Do(call => computer = SoloChallenges.OpponentOf(call).Value);
        var solo = new
        {
            opponent_id = computer,
            create_type = "FastSoloSeries",
            swap_creator = true,
        };
        Assert.Equal(422, (await _annsPhone.Ask(WebMethod.Post, "hqx/games", solo)).Status);

        // Those of past events, which nobody sees any more, are no reason.
        _backend.Do(static call =>
            call.Data.Run(
                $"update seats set player = {SoloChallenges.OpponentOf(call).Value} where player = {Hoot.Value}"
            )
        );
        var begun = await _annsPhone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = _ben.Player.Value });
        Assert.Equal(200, begun.Status);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    [InlineData(-24)]
    public async Task A_practice_partner_answers_in_his_time_wherever_the_clock_was_set(int hours)
    {
        var game = await Open(Hoot);
        await _ann.Send(await _ann.Think(game));
        _time.Advance(TimeSpan.FromHours(hours));
        await _ann.Fetch(game);
        _time.Advance(TimeSpan.FromSeconds(10));
        var patience = new Patience();
        GameResponse answered;
        do answered = await _ann.Fetch(game);
        while (answered.MovesCount < 2 && !patience.IsOver());
        Assert.Equal(Hoot, answered.Moves![1].UserId);
        Seat.Replay(answered, _ann.Player);
    }

    [Fact]
    public async Task A_practice_partner_answers_at_once_when_the_back_end_was_killed_meanwhile()
    {
        using var backend = new MortalBackend(_time);
        using var phone = new Phone(backend.Address);
        var ann = new Seat(phone, new HqxId(await phone.Play()));
        var request = new { opponent_id = Hoot.Value };
        long game = (await phone.Ask(WebMethod.Post, "hqx/games", request)).Answer.id;
        await ann.Send(await ann.Think(game));
        backend.Kill();
        _time.Advance(TimeSpan.Zero);
        var patience = new Patience();
        var moves = 1;
        while (moves < 2 && !patience.IsOver())
            backend.Do(call => moves = call.Feature<GameStore>().Find(call, game)!.Moves.Count);
        Assert.Equal(2, moves);
    }

    /// <summary>Each of his turns has a time of its own. One that was planned for an earlier turn comes a minute later.</summary>
    [Fact]
    public async Task A_practice_partner_does_not_pass_once_more_before_the_players_client_has_ended_the_game()
    {
        var game = await Open(Hoot);
        await _ann.Send(await _ann.Think(game));
        _time.Advance(TimeSpan.FromSeconds(5));
        await UntilHootHasMoved();
        _time.Advance(TimeSpan.FromSeconds(57));
        await _ann.Send(Pass(game, _ann.Player, 2));
        _backend.Do(call =>
            Assert.Null(
                call.Feature<GameBook>()
                    .Play(call, call.Feature<GameStore>().Find(call, game)!, new MoveData { UserId = Hoot })
            )
        );
        await _ann.Send(Pass(game, _ann.Player, 4));
        _time.Advance(TimeSpan.FromSeconds(4));
        await UntilHootHasMoved();

        var simulation = Seat.Replay(await _ann.Fetch(game), _ann.Player);
        simulation.CheckAndMarkGameAsOver();
        var end = MoveParams.FromMoveData(simulation.CreateGameOverMove());
        (end.GameId, end.UserId, end.MoveIndex) = (game, _ann.Player, 5);
        var (status, answer) = await _ann.Send(end);
        Assert.True(status == 200, $"{answer}");

        async Task UntilHootHasMoved()
        {
            do await _ann.Fetch(game);
            while (_backend.Feature<Partners>().AreThinking);
        }
    }

    [Fact]
    public async Task A_swap_within_a_turn_costs_a_helper_and_reaches_the_other_player_with_the_word()
    {
        var game = await Open(_ben.Player);
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann.Player, "lxo2_tile_swap_plus_ftue", "test"));
        var simulation = Seat.Replay(await _ann.Fetch(game), _ann.Player);
        var swap = new GameSimulation.SwapPlusMove(simulation.GetLocalPlayerTileRack().Tiles.Take(2));
        swap.Apply(simulation);
        var step = swap.CreatePartialMoveData(simulation, PartialMoveType.SwapPlus);

        Assert.Equal(422, (await Swap(_bensPhone, step.BoardChecksum)).Status);
        Assert.Equal(422, (await Swap(_annsPhone, step.BoardChecksum + 1)).Status);
        var (_, used) = await Swap(_annsPhone, step.BoardChecksum);
        Assert.Equal(2, (int)used.inventory_quantity);
        Assert.Equal(422, (await Swap(_annsPhone, step.BoardChecksum)).Status);
        Assert.Single((await _ann.Fetch(game)).GameData!.IntermediateState!.PartialMoves!);
        Assert.Null((await _ben.Fetch(game)).GameData!.IntermediateState);

        var word = MoveParams.FromMoveData(new Bot().PlayTurn(simulation, _ann.Player, new Random(1)));
        word.UserId = _ann.Player;
        Assert.Equal(200, (await _ann.Send(word)).Status);
        Assert.Equal(simulation.BoardChecksum, Seat.Replay(await _ben.Fetch(game), _ben.Player).BoardChecksum);

        Task<(int Status, dynamic Answer)> Swap(Phone phone, int checksum) =>
            phone.Ask(
                WebMethod.Post,
                "hqx/inventory_items/use",
                new
                {
                    product_identifier = step.Type,
                    game_id = game,
                    data = new
                    {
                        tile_ids = step.Metadata!.TileIds,
                        move_index = 0,
                        partial_move_index = 0,
                        board_checksum = checksum,
                    },
                }
            );
    }

    public ValueTask DisposeAsync()
    {
        _annsPhone.Dispose();
        _bensPhone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private async Task<long> Open(HqxId opponent)
    {
        var request = new
        {
            create_type = "Profile",
            opponent_id = opponent.Value,
            random_seed = 5,
        };
        var (_, game) = await _annsPhone.Ask(WebMethod.Post, "hqx/games", request);
        return (long)game.id;
    }

    private async Task<bool> IsOver(long game) => (await _ann.Fetch(game)).CurrentMoveUserId == null;

    private static MoveParams Pass(long game, HqxId player, int index) =>
        new()
        {
            GameId = game,
            UserId = player,
            MoveIndex = index,
        };
}
