/*
 * Measures the game's handling of many games: merging a fetch, saving one game, parsing the saved
 * files and sending a move. The app under test supplies most managers, while the games and moves
 * managers get a StandIn that answers from memory, so no server takes part. The steps build on
 * each other: the fetch fills the list from which a game is taken, the save leaves files that are
 * then parsed, and the same game makes the moves. Storage points to a temporary folder that is
 * removed at the end.
 */
using System.Diagnostics;
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;
using Lexaloo.Tests;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Bench;

/// <summary>A player with 200 games of 40 moves: what the start, a fetch, a move and its saving cost.</summary>
internal static class GamesBench
{
    private const int Games = 200;
    private const int Moves = 40;
    private static readonly int Rounds = Measure.Times(15);

    private static readonly HqxId Opponent = new(1001);

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("games");
        try
        {
            using var app = new TestApp(static table => table.AddAllBelowFeatures());
            MeasureGames(app, folder.FullName);
        }
        finally
        {
            // The app is declared inside the try block, so it is already disposed when its folder
            // is deleted.
            folder.Delete(recursive: true);
        }
    }

    private static void MeasureGames(TestApp app, string folder)
    {
        app.Wait(
            LocDictionaryCache.Prefetch(
                LocaleCode.EN,
                LocDictionary.FullWordList,
                new DictionaryFolder(GameContent.Dictionaries)
            )
        );
        // The results are dropped; it only matters that both managers have been asked for before
        // play begins.
        _ = app.Get<PlayerStatsManager>();
        _ = app.Get<UserManager>();
        app.Play();
        app.Until(() => app.Get<UserManager>().HasCurrentUser.Value);
        // Replaces the shared storage with one in the temporary folder. It must be initialized
        // before the models are hydrated, and the games manager comes after that.
        LocalStorageService.Instance = new LocalStorageService(new ModelFiles(folder));
        app.Until(() => LocalStorageService.Instance.IsInitialized.Value);
        LocalStorageService.Instance.Hydrate("UserManager", app.Get<UserManager>().Model);
        LocalStorageService.Instance.Hydrate("PresenceManager", app.Get<PresenceManager>().Model);
        LocalStorageService.Instance.Hydrate("ProfileManager", app.Get<ProfileManager>().Model);
        // The games are made for the current user, which is why the wait for a user comes first.
        var backEnd = new StandIn(MakeGames(app.Get<UserManager>().CurrentUserId));
        var games = new GamesManager(
            backEnd,
            app.Get<UserManager>(),
            app.Get<PlayerStatsManager>(),
            app.Get<LoginManager>(),
            app.Kit<IProtoDatabase>(),
            app.Get<ConfigManager>(),
            null,
            app.Kit<AppInfo>(),
            app.IsOnline,
            app.Get<Outbox>(),
            app.Get<RemoteStorageManager>(),
            app.Get<DeepLinkManager>(),
            new Random(1),
            static () => []
        );
        var moves = new MovesManager(games, backEnd, null, app.Kit<IProtoDatabase>(), new Random(1));
        app.Until(() => moves.IsInitialized.Value);

        Print("merge of one fetch, longest frame", () =>
            LongestFrame(app, games.FetchGames(GamePollSubType.ColdLaunch))
        );
        var game = games.AllGames.First();
        Print("a save, longest frame", () =>
        {
            // Changes the game a little, so that each round has something new to save.
            game.LastSeenMoveIndex++;
            return LongestFrame(app, games.SaveNowAndNotifyGame(game));
        });
        // The texts are read into memory once, after the saves have written them. The case below
        // therefore times the parsing and not the disk.
        var texts = Directory.GetFiles(Path.Combine(folder, "GamesManager")).Select(File.ReadAllText).ToArray();
        Console.WriteLine($"games: {texts.Sum(static text => text.Length) / 1024} KB in {texts.Length} files");
        Print("reading at the start", () =>
        {
            var start = Stopwatch.GetTimestamp();
            foreach (var text in texts)
                LexaJsonSerializer.TryFill(new GameModel(), text, LexaJsonSerializer.LocalStorageSettings);
            return Stopwatch.GetElapsedTime(start);
        });
        Print("from Play to the request", () =>
        {
            backEnd.Sent = 0;
            var start = Stopwatch.GetTimestamp();
            var sending = moves.SendMove(
                game,
                new MoveData
                {
                    UserId = game.LocalPlayer!.HqxId,
                    MoveIndex = game.Moves.Count,
                    Text = "1,2,",
                    Words = ["ox"],
                },
                false
            );
            app.Until(() => backEnd.Sent > 0);
            var time = Stopwatch.GetElapsedTime(start, backEnd.Sent);
            // The move has to be finished before the next round, which takes its index from the
            // number of moves in the game.
            app.Until(() => sending.IsCompleted);
            return time;
        });
    }

    private static void Print(string name, Func<TimeSpan> measure)
    {
        // All rounds run here one after another. Sorted, the first is the fastest, the last the
        // slowest and the middle one the median: index 7 of 15.
        var times = Enumerable.Range(0, Rounds).Select(_ => measure().TotalNanoseconds).Order().ToArray();
        Measure.Print($"games: {name} ({times[0] / 1e6:0.0} to {times[^1] / 1e6:0.0} ms)", times[Rounds / 2], 0);
    }

    /// <summary>
    /// Runs the app in steps of 1/60 second until the task is completed and keeps the longest real
    /// time a step took. A task that is completed at once gives zero, as no step is run.
    /// </summary>
    private static TimeSpan LongestFrame(TestApp app, Task task)
    {
        var longest = TimeSpan.Zero;
        while (!task.IsCompleted)
        {
            var start = Stopwatch.GetTimestamp();
            app.Run(1 / 60.0);
            var time = Stopwatch.GetElapsedTime(start);
            longest = time > longest ? time : longest;
        }
        return longest;
    }

    /// <summary>All alike, since only their size counts.</summary>
    public static List<GameResponse> MakeGames(HqxId player)
    {
        // One played game serves as the pattern for all. A move's id is its game's number times
        // 100 plus its index, so move 5 of game 3 gets 305; ids stay distinct as long as a game
        // has at most 100 moves.
        var moves = ReplayBench.Play(LocaleCode.EN, player, Opponent).Moves;
        var now = TimeUtils.ServerDateTime().ToString("yyyy-MM-ddTHH:mm:ssZ");
        return
        [
            .. Enumerable
                .Range(1, Games)
                .Select(number => new GameResponse
                {
                    Id = number,
                    CreateType = nameof(GameCreateType.Rematch),
                    CreatedAtTimestamp = TimeUtils.ServerUnix(),
                    CreatedByUserId = player,
                    CurrentMoveUserId = player,
                    MovesCount = Moves,
                    RandomSeed = 1,
                    Users = [new() { Id = player, Name = "me" }, new() { Id = Opponent, Name = "Hoot" }],
                    Moves = [.. moves.Select((move, index) => Copy(move!, number * 100 + index, number, now))],
                }),
        ];
    }

    /// <summary>
    /// The round trip through JSON makes a separate object, so that setting the ids does not change
    /// the pattern or another game's move.
    /// </summary>
    private static MoveData Copy(MoveData move, long id, long game, string time)
    {
        var copy = JsonConvert.DeserializeObject<MoveData>(JsonConvert.SerializeObject(move))!;
        (copy.Id, copy.GameId, copy.CreatedAt) = (id, game, time);
        return copy;
    }

    private sealed class StandIn(List<GameResponse> games) : IGamesService, IMoveService
    {
        /// <summary>
        /// Starts far above the ids that MakeGames gives, which stay near 20,000, so new moves do
        /// not collide with old ones.
        /// </summary>
        private long _lastId = 1_000_000;

        /// <summary>When the last move came.</summary>
        public long Sent { get; set; }

        public Task<ServiceClientResult<FetchGamesResponse>> FetchGames(
            FetchGamesParams what,
            bool force,
            string? type
        ) => Answer(new FetchGamesResponse { Games = games });

        public Task<ServiceClientResult<MoveCreateResponse>> SendMove(MoveData move, string? gameType = null)
        {
            // Taken first, so that copying the move for the answer does not count.
            Sent = Stopwatch.GetTimestamp();
            return Answer(new MoveCreateResponse { Move = Copy(move, ++_lastId, move.GameId, move.CreatedAt ?? "") });
        }

        /// <summary>
        /// The measured paths need only the two calls above; any other stops the benchmark at once.
        /// </summary>
        public Task<ServiceClientResult<List<GameResponse>>> FetchGames(IReadOnlyList<long> gameIds) =>
            throw new NotSupportedException();

        public Task<ServiceClientResult<List<GameResponse>>> FetchGamesMoves(IReadOnlyList<long> ids, long since) =>
            throw new NotSupportedException();

        public Task<ServiceClientResult<NudgeGameResponse>> NudgeGame(long gameId) => throw new NotSupportedException();

        public Task<ServiceClientResult<GameResponse>> CreateGame(CreateGameParams game, NewGame? wish = null) =>
            throw new NotSupportedException();

        public Task<ServiceClientResult<GameResponse>> UpdateGame(
            long gameId,
            GameDataModel data,
            MoveOfferAnswer? answer = null
        ) => throw new NotSupportedException();

        private static async Task<ServiceClientResult<T>> Answer<T>(T value)
        {
            // Keeps the answer from being complete when the call returns, so callers have to wait
            // as they would for a network.
            await Task.Yield();
            return new ServiceClientResult<T>(value, null!, new BasicWebResponse(200, ""));
        }
    }
}
