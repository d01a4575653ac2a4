/*
 * Tests the hourly contest for one word as a player meets it: fetching a board, sending a word,
 * being ranked and hearing the result when the hour is over. InitializeAsync logs the phone in and
 * puts the player into a club, for which the boards are made. Requests mostly go through Ask,
 * which gives the parsed message on status 200 and null otherwise, so null means a refusal.
 * FindBest lets a Bot find a word and its score on the board received, and ManualTime turns the
 * clock without waiting.
 */
using System.Net;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Google.Protobuf;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class OneWordTest : IAsyncLifetime
{
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _phone;
    private HqxId _player;
    private GuildId _club;

    /// <summary>
    /// The back end gets the same clock that the tests turn, and the phone needs the back end's
    /// address, hence the order.
    /// </summary>
    public OneWordTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        _phone = new Phone(_backend);
    }

    public async ValueTask InitializeAsync()
    {
        _player = new HqxId(await _phone.Play());
        _backend.Do(call =>
        {
            LeagueWeeks.SetPlayed(call, LeagueWeeks.Current(call).Ends);
            // Any club will do; its number is kept because boards and rows in one_words are tied
            // to it.
            var club = Clubs.All(call)[0];
            Clubs.Join(call, club, _player);
            _club = club.Id;
        });
    }

    public ValueTask DisposeAsync()
    {
        _phone.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public async Task A_word_of_the_board_counts_once_and_wins_trophies()
    {
        var board = (await Ask("game", ProtoOneWordGameResponse.Parser))!;
        var (word, score) = FindBest(board.Game);
        // A wrong score and a word that isn't on the board are both refused, and neither uses up
        // the one try, as the next call shows.
        Assert.Null(await Play(board, word, score + 1));
        Assert.Null(await Play(board, "ZZZ", score));
        Assert.Equal(10, (await Play(board, word, score))!.Rewards.CoinProducts.Single().Quantity);
        // The answer was lost, and it comes again.
        var own = (await Play(board, word, score))!.Leaderboard.Single(entry => entry.Id == _player.Value);
        Assert.Equal((word, score), (own.WordPlayed, own.Score));
        // The word was sent twice with success, but the trophies were given once.
        Assert.Equal(10, Trophies());
        // Whoever has played gets no board again in that hour.
        Assert.Null(await Ask("game", ProtoOneWordGameResponse.Parser));
    }

    [Fact]
    public void What_counts_is_what_clients_send()
    {
        // Made directly for a fixed hour, without a request, so the board's own list of words can
        // be looked at.
        var board = OneWordBoard.Make(TestContent.Backend, _club, hour: 500_000, partners: [])!;
        var bot = new Bot();
        var moves = bot.FindPossibleMoves(SharedBoards.Replay(board.Position));
        // Every tenth move, with index 0, 10, 20 and so on, is enough of a sample.
        foreach (var move in moves.Where(static (_, index) => index % 10 == 0))
        {
            // Each move is applied to a freshly replayed position, so no move builds on the one
            // before.
            var sent = bot.ApplyMove(move, SharedBoards.Replay(board.Position), _player, out _);
            // The list holds pairs of word and points; a client's own reckoning has to match both.
            Assert.Contains((sent.Words![0], sent.Points), board.Words);
        }
    }

    [Fact]
    public void A_blank_may_lie_in_the_place_of_any_letter()
    {
        // Not every rack has a blank, so up to 200 hours are searched for the first board that has
        // one.
        var board = Enumerable
            .Range(500_000, 200)
            .Select(hour => OneWordBoard.Make(TestContent.Backend, _club, hour, partners: [])!)
            .First(static board => RackOf(board).Any(static tile => tile.IsBlankTile));
        var bot = new Bot();
        // Starts from a move without blanks, so that each of its tiles can be swapped for the
        // blank in turn.
        var best = bot.FindPossibleMoves(SharedBoards.Replay(board.Position))
            .First(static move => move.TileMoves.All(static tile => !tile.Tile.IsBlankTile));
        var blank = RackOf(board).First(static tile => tile.IsBlankTile);
        // A move that lays five tiles gives five variants, each with the blank in another place.
        foreach (var place in best.TileMoves)
        {
            var tiles = best.TileMoves.Select(tile =>
                tile == place
                    ? new TileMove(new(blank.TileBagIndex, tile.Tile.LetterIndex, blank.RawScore), tile.Coord, -1)
                    : tile
            );
            var move = new GameSimulation.NormalMove(tiles, _player, new Dictionary<string, string>());
            var position = SharedBoards.Replay(board.Position);
            Assert.True(move.Apply(position));
            // The score is read only after Apply has worked on the position.
            Assert.Contains((best.LocalizedWord, move.MoveScore), board.Words);
        }
    }

    [Fact]
    public async Task The_time_for_it_begins_with_the_board_and_ends()
    {
        var board = (await Ask("game", ProtoOneWordGameResponse.Parser))!;
        var (word, score) = FindBest(board.Game);
        _time.Advance(TimeSpan.FromSeconds(OneWord.TimeLimit / 2));
        // Asking again within the limit brings the same board.
        Assert.Equal(board.Game, (await Ask("game", ProtoOneWordGameResponse.Parser))!.Game);
        _time.Advance(TimeSpan.FromMinutes(3));
        // Half the limit and three minutes have passed, which is too late both to play and to
        // fetch the board again.
        Assert.Null(await Play(board, word, score));
        Assert.Null(await Ask("game", ProtoOneWordGameResponse.Parser));
        // A full hour more surely leads into another hour, which has a board of its own.
        _time.Advance(TimeSpan.FromHours(1));
        Assert.NotEqual(board.BoardId, (await Ask("game", ProtoOneWordGameResponse.Parser))!.BoardId);
    }

    [Theory]
    [InlineData(50, true)]
    [InlineData(61, false)]
    public async Task A_word_that_was_laid_in_time_counts_until_the_hour_is_told(int minutes, bool counts)
    {
        var board = (await Ask("game", ProtoOneWordGameResponse.Parser))!;
        var (word, score) = FindBest(board.Game);
        // The word bears a time two minutes after the board came, however late it is sent. After
        // 50 minutes it still counts; after 61 the hour is over and it is refused.
        var laid = _time.GetUtcNow().AddMinutes(2);
        _time.Advance(TimeSpan.FromMinutes(minutes));
        var answer = await Play(board, word, score, laid);
        Assert.Equal(counts, answer is not null);
        // The record has to show when the word was laid, not when it arrived.
        if (counts)
            Assert.Equal(
                laid.ToUnixTimeSeconds(),
                answer!.Leaderboard.Single(entry => entry.Id == _player.Value).ToRecord().EndTime
            );
    }

    [Fact]
    public async Task Of_equal_words_that_comes_first_which_took_less_time()
    {
        var board = (await Ask("game", ProtoOneWordGameResponse.Parser))!;
        var (word, score) = FindBest(board.Game);
        // Ann's time runs from the fetching of the board, so she takes 27 seconds.
        _time.Advance(TimeSpan.FromSeconds(27));
        await Play(board, word, score);
        var quicker = 0L;
        _backend.Do(call =>
        {
            quicker = call.Data.Number($"select max(id) from players where id <> {_player.Value}")!.Value;
            // This player starts 10 seconds from now and ends at 23, which makes 13 seconds. The
            // word is laid later than Ann's but took less time, so a ranking by the moment of
            // laying would fail.
            call.Data.Run(
                $"""
                insert into one_words (player, hour, club, start, word, score, time)
                values ({quicker}, {call.Unix / OneWordBoard.Length}, {_club.Value},
                    {call.Unix + 10}, {word}, {score}, {call.Unix + 23})
                """
            );
        });
        // The row was added after Ann's first answer, so the same word is sent again to get the
        // leaderboard as it is now.
        var ranked = (await Play(board, word, score))!.Leaderboard.Select(static entry => entry.Id);
        // Others may stand on the leaderboard too; only the order of these two matters.
        Assert.Equal([quicker, _player.Value], ranked.Where(id => id == quicker || id == _player.Value));
    }

    [Fact]
    public async Task When_as_many_as_a_club_has_places_have_played_nobody_else_can()
    {
        // Hours are numbered by whole division of the Unix time, as in the column of that name.
        var hour = _time.GetUtcNow().ToUnixTimeSeconds() / OneWordBoard.Length;
        // They have left the club since.
        _backend.Do(call =>
            call.Data.Run(
                $"""
                insert into one_words
                select id, {hour}, {_club.Value}, {call.Unix}, 'TEN', 3, {call.Unix}
                from players where id not in (select player from club_members where club = {_club.Value}) limit 30
                """
            )
        );
        // Asked through the phone, because the status itself matters here and Ask would only give
        // null.
        Assert.Equal(409, (await _phone.Ask(WebMethod.Get, "hqx/one_word/game")).Status);
    }

    [Fact]
    public async Task Partners_find_words_too_and_the_talk_tells_of_the_best()
    {
        var board = (await Ask("game", ProtoOneWordGameResponse.Parser))!;
        var (word, score) = FindBest(board.Game);
        await Play(board, word, score);
        _time.Advance(TimeSpan.FromMinutes(61));
        // The empty object makes Ask send a POST instead of a GET.
        var hour = (await Ask("rollover", ProtoOneWordRolloverResponse.Parser, new { }))!;
        Assert.Equal(_player.Value, hour.PreviousLeaderboard[0].Id);
        // At least one other besides the player has found a word, and there are no more than 30
        // entries.
        Assert.InRange(hour.PreviousLeaderboard.Count, 2, 30);
        Assert.True(hour.RolloverTime.Seconds > _time.GetUtcNow().ToUnixTimeSeconds());
        // The message may be written after the rollover is answered, so this waits until it is
        // there; the check below then makes sure that there is just one.
        while (News() == 0)
            await Task.Yield();
        Assert.Equal(1, News());
    }

    private static IReadOnlyList<GameboardTile> RackOf(OneWordBoard board)
    {
        var position = SharedBoards.Replay(board.Position);
        return position.GetTileRackForPlayer(position.UserWhoseTurnItIs).Tiles;
    }

    /// <summary>
    /// Rebuilds a stored game from the message, so that it can be replayed like the back end's own
    /// boards. The seed, the language, the users and the moves come from the message. The first
    /// move the bot lists is taken as the best.
    /// </summary>
    private static (string Word, int Score) FindBest(ProtoOneWordGame board)
    {
        var game = board.ToRecord();
        var stored = new StoredGame(
            0,
            "one_word",
            [.. game.Users!.Select(static user => user.Id)],
            game.RandomSeed,
            new() { GameLang = game.GameData!.GameLang }
        )
        {
            // The kind isn't read from the message but borrowed from a newly made game of the same
            // type.
            Kind = SharedBoards.New(Lexaloo.Simulation.GameType.OneWord, "one_word", new(), 0, default, default).Kind,
            Moves = game.Moves!,
        };
        var best = new Bot().FindPossibleMoves(SharedBoards.Replay(stored))[0];
        return (best.LocalizedWord, best.Score);
    }

    /// <summary>
    /// Without a time of its own, the word counts as laid now. The number of the board and the
    /// score are sent as strings.
    /// </summary>
    private Task<ProtoOneWordMoveResponse?> Play(
        ProtoOneWordGameResponse board,
        string word,
        int score,
        DateTimeOffset? laid = null
    ) =>
        Ask(
            "move",
            ProtoOneWordMoveResponse.Parser,
            new
            {
                board_id = $"{board.BoardId}",
                word,
                score = $"{score}",
                move_timestamp = (laid ?? _time.GetUtcNow()).ToUnixTimeSeconds(),
            }
        );

    /// <summary>
    /// A sum over no rows is null in SQL, which becomes 0 here.
    /// </summary>
    private long Trophies()
    {
        var count = 0L;
        _backend.Do(call =>
            count = call.Data.Number($"select sum(count) from trophies where player = {_player.Value}") ?? 0
        );
        return count;
    }

    private long News()
    {
        var count = 0L;
        _backend.Do(call =>
            count = call.Data.Number($"select count(*) from talk_messages where meta like '%guildsOneWordLeaderboard%'")
                ?? 0
        );
        return count;
    }

    /// <returns>None when it is refused.</returns>
    private async Task<T?> Ask<T>(string path, MessageParser<T> parser, object? body = null)
        where T : class, IMessage<T>
    {
        // The answers are binary Protobuf messages, while Phone.Ask reads text as JSON, so this
        // sends its own request with the token of the phone's session. That session exists only
        // after Play.
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(
            body is null ? HttpMethod.Get : HttpMethod.Post,
            $"{_backend.Address}hqx/one_word/{path}"
        );
        request.Headers.Add("Authorization", $"token {_phone.Client.Session!.Token}");
        if (body is not null)
            request.Content = new StringContent(Newtonsoft.Json.JsonConvert.SerializeObject(body));
        var answer = await client.SendAsync(request, TestContext.Current.CancellationToken);
        return answer.StatusCode == HttpStatusCode.OK
            ? parser.ParseFrom(await answer.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken))
            : null;
    }
}
