using System.Diagnostics;
using System.Text;
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class DailyChallengeTest : IAsyncLifetime
{
    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly Phone _ann;
    private readonly Phone _ben;
    private HqxId _player;

    public DailyChallengeTest()
    {
        _backend = LocalBackend.Start(new BackendOptions { Clock = _time, Content = TestContent.Backend });
        (_ann, _ben) = (new Phone(_backend), new Phone(_backend));
    }

    public async ValueTask InitializeAsync()
    {
        _player = new(await _ann.Play());
        await _ben.Play();
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public async Task All_have_the_same_boards_and_enough_points_bring_one_box()
    {
        var boards = await Boards(_ann);
        Assert.Equal(10, boards.Count);
        Assert.Equal(Letters(boards), Letters(await Boards(_ben)));
        var (points, boxes) = (0, 0);
        foreach (var (id, board) in boards)
        {
            var move = BestMove(board!);
            var (status, answer) = await Send(_ann, id, move);
            Assert.Equal(200, status);
            points += move.Points;
            var goal = answer["challenge"]!["progress"]![0]!;
            Assert.Equal((points, points >= 120), ((int)goal["progress"]!, (bool)goal["completed"]!));
            Assert.True(JToken.DeepEquals(answer, (await Send(_ann, id, move)).Answer));
            boxes = await Boxes(_ann);
            Assert.Equal(points >= 120 ? 1 : 0, boxes);
        }
        Assert.Equal(1, boxes);
        _backend.Do(call => Assert.NotNull(Badges.TimeOf(call, _player, Badges.DailyBox)));
        var left = (await _ann.Ask(WebMethod.Get, "hqx/daily_challenges/game")).Answer;
        Assert.Equal(("limit_reached", 0), ((string)left.status, (int)left.boards_remaining_before_ad));
        _time.Advance(TimeSpan.FromDays(1));
        await _ann.Return();
        var next = await Boards(_ann);
        Assert.NotEqual(Letters(boards), Letters(next));
    }

    [Theory]
    [InlineData(3, 200)]
    [InlineData(8, 422)]
    public async Task Words_on_boards_of_an_earlier_day_count_for_whoever_has_them(int days, int status)
    {
        var board = (await Boards(_ann)).Properties().First();
        var word = BestMove(board.Value);
        _time.Advance(TimeSpan.FromDays(days));
        await _ann.Return();
        await _ben.Return();
        await Boards(_ann);
        Assert.Equal(status, (await Send(_ann, board.Name, word)).Status);
        Assert.Equal(422, (await Send(_ben, board.Name, word)).Status);
    }

    [Fact]
    public async Task A_scene_brings_two_more_boards_for_that_day()
    {
        for (var scene = 0; scene < 2; scene++)
            _backend.Do(call => call.Tell(new SceneSeen(_player, WatchToEarnSurfacingPoint.DailyChallenge)));
        var boards = await Boards(_ann);
        Assert.Equal((12, 10), (boards.Count, (await Boards(_ben)).Count));
        var more = boards.Properties().Last();
        Assert.Equal(400, (await Send(_ben, more.Name, BestMove(more.Value))).Status);
        Assert.Equal(200, (await Send(_ann, more.Name, BestMove(more.Value))).Status);
        _time.Advance(TimeSpan.FromDays(1));
        await _ann.Return();
        Assert.Equal(10, (await Boards(_ann)).Count);
    }

    /// <summary>The update calls a word rude that lies on the first board.</summary>
    [Fact]
    public async Task A_word_that_was_laid_before_an_update_counts_on_its_board()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            ServiceSession session;
            JProperty board;
            using (var backend = Start(TestContent.Backend))
            using (var phone = new Phone(backend))
            {
                await phone.Play();
                session = phone.Client.Session!;
                board = (await Boards(phone)).Properties().First();
            }
            using (var backend = Start(WithRude((string)board.Value["moves"]![0]!["words"]![0]!)))
            using (var phone = new Phone(backend))
            {
                phone.Client.SetSession(session);
                Assert.Equal(200, (await Send(phone, board.Name, BestMove(board.Value))).Status);
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }

        LocalBackend Start(BackendContent content) =>
            LocalBackend.Start(
                new BackendOptions
                {
                    Folder = folder.FullName,
                    Clock = _time,
                    Content = content,
                }
            );
    }

    [Fact]
    public void Rude_words_lie_on_no_board()
    {
        var rude = WordsOf(TestContent.Backend).First();
        Assert.DoesNotContain(rude, WordsOf(WithRude(rude)));

        IEnumerable<string> WordsOf(BackendContent words) =>
            DailyBoards
                .Make(words, GameDay.Of(_time.GetUtcNow()), LocaleCode.GB)
                .SelectMany(board => board.Moves)
                .Select(move => move.Words![0]);
    }

    /// <summary>How many boards several players need, and how long it takes to make them.</summary>
    [Fact(Explicit = true)]
    public void Points_are_within_reach()
    {
        var day = GameDay.Of(_time.GetUtcNow());
        foreach (var language in Enum.GetValues<LocaleCode>().Where(language => language != LocaleCode.Invalid))
        {
            DailyBoards.Make(TestContent.Backend, day, language);
            var watch = Stopwatch.StartNew();
            var days = Enumerable
                .Range(1, 5)
                .Select(n => DailyBoards.Make(TestContent.Backend, day.AddDays(n), language))
                .ToList();
            var time = watch.Elapsed.TotalMilliseconds / 5;
            var needs = TestContent
                .Backend.Rows<Partner>()
                .Where(partner => partner.IsOpen)
                .Select(partner => $"{partner.Name} {days.Average(boards => Needs(partner, boards)):F1}");
            TestContext.Current.TestOutputHelper!.WriteLine($"{language}: {time:F0} ms, {string.Join(", ", needs)}");
        }
    }

    private static BackendContent WithRude(string word) =>
        new(path =>
            path == "dictionaries/impolite_en.txt"
                ? new MemoryStream(Encoding.UTF8.GetBytes(word))
                : TestContent.Backend.Open(path)
        );

    private static int Needs(Partner partner, IReadOnlyList<StoredGame> boards)
    {
        var points = 0;
        for (var i = 0; i < boards.Count; i++)
        {
            var game = SharedBoards.For(new(77), boards[i]);
            TestContent.Backend.LoadWords(game.Language, partner.WordList);
            game.Viewer = new(77);
            var simulation = GameSimulation.Create(game);
            simulation.Init();
            simulation.StepToLastMove();
            points += Partners
                .MakeBot(partner, TestContent.Backend, game.Language)
                .PlayTurn(simulation, new(77), new Random(1))
                .Points;
            if (points >= 120)
                return i + 1;
        }
        return 12;
    }

    private static async Task<JObject> Boards(Phone phone) =>
        (JObject)(await phone.Ask(WebMethod.Get, "hqx/daily_challenges/game")).Answer.games;

    private static async Task<int> Boxes(Phone phone)
    {
        var items = (JArray)(await phone.Ask(WebMethod.Get, "hqx/inventory_items")).Answer.claimable_items;
        return items.Count(static item => $"{item["data"]!["package_identifier"]}".Contains("daily_challenge"));
    }

    private static async Task<(int Status, JObject Answer)> Send(
        Phone phone,
        string board,
        DailyChallengeMoveCreateParams move
    )
    {
        var games = new Dictionary<string, object> { [board] = new { move } };
        var (status, answer) = await phone.Ask(WebMethod.Post, "hqx/daily_challenges/move", new { games });
        return (status, (JObject)answer);
    }

    private static DailyChallengeMoveCreateParams BestMove(JToken board)
    {
        var game = board.ToObject<GameResponse>(JsonSerializer.Create(LexaJsonSerializer.ServerResponseSettings))!;
        var player = game.Users![1].Id;
        var move = new Bot().PlayTurn(Seat.Replay(game, player), player, new Random(1));
        return DailyChallengeMoveCreateParams.Create(move);
    }

    private static string Letters(JObject boards) =>
        string.Join(' ', boards.Properties().Select(board => $"{board.Name} {board.Value["moves"]![2]!["text"]}"));
}
