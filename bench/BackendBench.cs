/*
 * Measures the local back end from outside: its start, its memory, its answers to requests and
 * what it does at rest. Run first lets Fill write players and games to a temporary folder through
 * a back end in this process, then has BackendFinder launch the real one on the same data.
 * MeasureRequests talks to it over HTTP and a TCP line, and MeasureRest watches it idle. Tokens
 * and _process are shared: Fill must have run before Send can authorise anyone, and Launch before
 * memory can be read.
 */
using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using System.Text;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Tests;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Bench;

/// <summary>
/// The local back end as players have it, a process of its own with 2,000 players and 1,000 games of 40 moves.
/// </summary>
internal static class BackendBench
{
    private const int People = 2000;
    private const int Games = 1000;
    private const int GamesOfPlayer = 200;
    private static readonly int Starts = Measure.Times(5);
    private static readonly int Requests = Measure.Times(200);
    /// <summary>
    /// If Measure.Times gives 100, this is 100 times 100 ms, or 10 s. MeasureRest waits that long
    /// twice.
    /// </summary>
    private static readonly TimeSpan Rest = Measure.Times(100) * TimeSpan.FromMilliseconds(100);

    private static readonly List<MoveData> Moves = [];
    private static readonly Dictionary<HqxId, string> Tokens = [];
    private static readonly Stopwatch Watch = Stopwatch.StartNew();
    /// <summary>
    /// The process launched last. The finder calls Launch by itself, so this field is how End and
    /// the memory figures get at the process.
    /// </summary>
    private static Process? _process;

    public static async Task Run()
    {
        var data = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        var folder = Path.Combine(data, "backend");
        using var finder = new BackendFinder(folder, () => _process = Launch(data), TimeProvider.System);
        // Fill disposes its own back end before it returns, so the two never have the folder open
        // at once.
        var players = Fill(folder);
        try
        {
            var ready = new List<double>();
            for (var i = 0; i < Starts; i++)
            {
                // Kills the process of the round before, outside the time, so that each Find
                // begins without one. In the first round there is none yet. The last one started
                // stays alive for the measurements below.
                End();
                ready.Add(await Time(() => finder.Find(isFirst: true)));
            }
            Print("ready after its start (at most 400 ms)", ready);
            PrintMemory("when it is ready (at most 70)");
            await MeasureRequests(finder.Address, players);
            await MeasureRest(folder);
        }
        finally
        {
            End();
            Directory.Delete(data, recursive: true);
        }
    }

    private static async Task MeasureRequests(BackendAddress address, HqxId[] players)
    {
        // Who has many games can't begin another one.
        var (ann, ben) = (players[3], players[4]);
        using var http = new HttpClient { BaseAddress = new Uri(address.Url) };
        await Repeat("a small request (1 ms)", () => Send(http, players[0], "hqx/coin_transactions/balance"));
        await Repeat("a poll with 200 games (25 ms)", () => Send(http, players[0], "hqx/games"));

        using var line = new TcpClient("127.0.0.1", address.LinePort);
        using var reader = new StreamReader(line.GetStream());
        // Opens the line as ben, who is to hear of ann's moves. The reply is read here, before any
        // move, or the first Hear would take it for a push.
        line.GetStream().Write(Encoding.UTF8.GetBytes($"5 session access_token:nat|47|7|{Tokens[ben]} cid:3\n"));
        await reader.ReadLineAsync();
        var (moves, pushes) = (new List<double>(), new List<double>());
        // The count is checked only between games, so the last game is played to its end. With 200
        // requests and 30 moves a game, 7 games give 210 times.
        while (moves.Count < Requests)
        {
            var begun = JObject.Parse(await Send(http, ann, "hqx/games", new { opponent_id = ben.Value }));
            var game = (long)begun["id"]!;
            foreach (
                var move in ReplayBench
                    .Play(LocaleCode.EN, ann, ben, (long)begun["random_seed"]!)
                    .Moves.OfType<MoveData>()
            )
            {
                // The replayed move carries its own game and player, so both are replaced by those
                // of the game just begun. Even moves are ann's, odd ones ben's.
                var sent = MoveParams.FromMoveData(move);
                (sent.GameId, sent.UserId) = (game, move.MoveIndex % 2 == 0 ? ann : ben);
                var heard = Task.CompletedTask;
                var start = Watch.Elapsed;
                // Only ann's moves are listened for, as the line is ben's. Hear runs as far as its
                // read before Send starts, so the read is already waiting when the push comes.
                if (sent.UserId == ann)
                    heard = Hear(reader, start, pushes);
                moves.Add(await Time(() => Send(http, sent.UserId, "hqx/moves", new { move = sent })));
                await heard;
            }
        }
        Print("a checked move (3 ms)", moves);
        Print("the other client hears of it (50 ms)", pushes);
    }

    /// <summary>
    /// Takes the next line for the push, whatever it says. The time counts from before the request
    /// was sent, so it includes the request's way to the back end and the work done there before
    /// the push.
    /// </summary>
    private static async Task Hear(StreamReader line, TimeSpan start, List<double> times)
    {
        await line.ReadLineAsync();
        times.Add((Watch.Elapsed - start).TotalNanoseconds);
    }

    /// <summary>Nobody has asked for anything for a while.</summary>
    private static async Task MeasureRest(string folder)
    {
        await Task.Delay(Rest);
        PrintMemory("after all that");
        // PrintMemory has just refreshed the process, so this processor time is current.
        var (time, files) = (_process!.TotalProcessorTime, Describe(folder));
        await Task.Delay(Rest);
        // Process keeps the values it has read; without a refresh the difference would be 0.
        _process.Refresh();
        var used = (_process.TotalProcessorTime - time).TotalMilliseconds;
        Console.WriteLine(
            $"backend: {used:0} ms of processor time and {(Describe(folder) == files ? "nothing" : "something")} "
                + $"written in {Rest.TotalSeconds} s without requests"
        );
    }

    private static void PrintMemory(string when)
    {
        _process!.Refresh();
        Console.WriteLine($"backend: {_process.WorkingSet64 / 1_000_000} MB {when}{DescribeOwnMemory()}");
    }

    /// <summary>The rest is code from files, which the game has in memory too: it is there once for both.</summary>
    private static string DescribeOwnMemory()
    {
        var status = $"/proc/{_process!.Id}/status";
        if (!File.Exists(status))
            return "";
        // Picks the number before the unit: a line ending in "45000 kB" gives 45000 times 1024, or
        // 46,080,000 bytes, printed as 46. Systems without /proc get no such figure.
        var own = File.ReadLines(status)
            .Where(line => line.StartsWith("RssAnon:") || line.StartsWith("RssShmem:"))
            .Sum(line => 1024 * long.Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[^2]));
        return $", {own / 1_000_000} of them its own";
    }

    /// <summary>
    /// A text that changes when a file in the folder comes, goes, grows or is written again.
    /// Comparing two of them shows whether anything was written, without reading the contents.
    /// Subfolders aren't looked at.
    /// </summary>
    private static string Describe(string folder) =>
        string.Join(
            '\n',
            new DirectoryInfo(folder).GetFiles().Select(file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc:O}")
        );

    private static HqxId[] Fill(string folder)
    {
        using var backend = LocalBackend.Start(new BackendOptions { Folder = folder, Content = TestContent.Backend });
        HqxId[] players = [];
        backend.Do(call =>
        {
            // The later steps rely on this order: players[0] gets the 200 games of the poll, while
            // players[3] and players[4] get none and are free to begin new ones.
            players = [.. Enumerable.Range(0, People).Select(number => Add(call, $"Player{number}"))];
            call.Options.Content.LoadWords(LocaleCode.EN);
            Moves.AddRange(ReplayBench.Play(LocaleCode.EN, players[0], players[1]).Moves!);
            var store = call.Feature<GameStore>();
            for (var i = 0; i < Games; i++)
            {
                // Games 0 to 199 are between players 0 and 1, the other 800 between 1 and 2.
                HqxId[] seats = i < GamesOfPlayer ? [players[0], players[1]] : [players[1], players[2]];
                var data = new GameDataModel { GameLang = new(LocaleCode.EN) };
                var game = store.Add(call, "Rematch", seats, seed: 1, data);
                foreach (var move in Moves)
                {
                    // The moves are played once and copied for each game through JSON, because
                    // UserId is set per game and must not change the move in Moves.
                    var copy = JsonConvert.DeserializeObject<MoveData>(JsonConvert.SerializeObject(move))!;
                    copy.UserId = seats[move.MoveIndex % 2];
                    store.Add(call, game, copy);
                }
            }
        });
        return players;
    }

    private static HqxId Add(Call call, string name)
    {
        var player = call.Feature<Accounts>().Create(call);
        call.Feature<Players>().Add(call, player, name, new Profile(), new UserUpdateFields());
        Tokens[player] = call.Feature<Accounts>().AddToken(call, player, TimeSpan.FromDays(1)).Token;
        return player;
    }

    /// <summary>
    /// Sends a GET without a body and a POST with one. An answer that isn't a success throws, so a
    /// quick refusal can't pass for a quick answer in the times.
    /// </summary>
    private static async Task<string> Send(HttpClient http, HqxId player, string path, object? body = null)
    {
        using var request = new HttpRequestMessage(body == null ? HttpMethod.Get : HttpMethod.Post, path);
        request.Headers.TryAddWithoutValidation("Authorization", $"token {Tokens[player]}");
        if (body != null)
            request.Content = new StringContent(JsonConvert.SerializeObject(body), Encoding.UTF8, "application/json");
        using var answer = await http.SendAsync(request);
        var text = await answer.Content.ReadAsStringAsync();
        return answer.IsSuccessStatusCode
            ? text
            : throw new HttpRequestException($"{path}: {answer.StatusCode} {text}");
    }

    private static async Task Repeat(string name, Func<Task> request)
    {
        var times = new List<double>();
        for (var i = 0; i < Requests; i++)
            times.Add(await Time(request));
        Print(name, times);
    }

    private static async Task<double> Time(Func<Task> work)
    {
        var start = Watch.Elapsed;
        await work();
        return (Watch.Elapsed - start).TotalNanoseconds;
    }

    private static void Print(string name, List<double> times) => Measure.PrintMedian($"backend: {name}", times);

    /// <summary>
    /// Waits after the kill, because Kill returns before the process is gone, and its files are
    /// needed by the next start or about to be deleted. Calling it again for a process that has
    /// ended does no harm.
    /// </summary>
    private static void End()
    {
        _process?.Kill();
        _process?.WaitForExit();
    }

    /// <summary>
    /// Starts the client's program as a back end and hands it the id of this process in an
    /// environment variable.
    /// </summary>
    private static Process Launch(string data) =>
        Process.Start(
            new ProcessStartInfo(StartBench.Client, ["--backend", "--data", data])
            {
                Environment =
                {
                    [BackendProcess.ClientVariable] = Environment.ProcessId.ToString(CultureInfo.InvariantCulture),
                },
            }
        )!;
}
