/*
 * Sends the game's poll for games through the real client stack and measures it in two ways.
 * Against a loopback server with a fixed answer it takes the work done on the main thread, once
 * without games and once with 200. Against the local back end it takes the whole time from call to
 * result, which needs a logged-in player first. Both ways build their services with MakeKit and
 * pass each call through a BusyDispatcher that plays the main thread.
 */
using System.Diagnostics;
using Brisko.Core;
using Brisko.Core.Net.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Tests;
using Lexaloo.Tests.Services;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Bench;

/// <summary>What the game's own requests cost the thread that draws, and how long they take.</summary>
internal static class GameRequestBench
{
    /// <summary>
    /// These rounds run at negative indices: they do the full request, but nothing is recorded.
    /// </summary>
    private static readonly int WarmUp = Measure.Times(100);
    private static readonly int Requests = Measure.Times(200);

    private static readonly FetchGamesParams Poll = new(GamePollType.Poll, GamePollSubType.Timer);

    public static async Task Run()
    {
        // The dictionary is fetched before any timing, so that loading it does not fall into a
        // measured request.
        _ = await LocDictionaryCache.Prefetch(
            LocaleCode.EN,
            LocDictionary.FullWordList,
            new DictionaryFolder(GameContent.Dictionaries)
        );
        await MeasureAnswer("no games", []);
        await MeasureAnswer("200 games", GamesBench.MakeGames(new HqxId(7)));
        MeasureLocalBackend();
    }

    private static async Task MeasureAnswer(string name, List<GameResponse> games)
    {
        // Serialized once and sent unchanged for each request, so the server's share stays small
        // and the size printed below holds for all rounds.
        var answer = JsonConvert.SerializeObject(
            new FetchGamesResponse { Games = games },
            LexaJsonSerializer.ServerResponseSettings
        );
        await using var server = await LoopbackServer.Start(http =>
        {
            http.Response.ContentType = "application/json";
            return http.Response.WriteAsync(answer);
        });
        var mainThread = new BusyDispatcher();
        using var kit = MakeKit(server.Address, mainThread);
        var service = new GamesService(kit.Get<IQSRService>());
        var (worked, longest) = (new double[Requests], new double[Requests]);
        for (var i = -WarmUp; i < Requests; i++)
        {
            var fetched = mainThread.Do(() => service.FetchGames(Poll, false, null));
            // Makes sure that the answer was really read. A missing response or list gives null,
            // which differs even from the 0 expected for "no games", so a failed request cannot
            // pass as a fast one.
            if (fetched.ResponseValue?.Games?.Count != games.Count)
                throw new InvalidOperationException($"{fetched}");
            if (i >= 0)
                (worked[i], longest[i]) = (
                    mainThread.Worked.TotalNanoseconds,
                    mainThread.LongestPiece.TotalNanoseconds
                );
        }
        // Sorting puts the median in the middle: with 200 requests it is taken from index 100.
        // From here on the two arrays no longer match by index, which does no harm, as only the
        // maximum of the other is used.
        Array.Sort(worked);
        Measure.Print($"requests: main thread, {name} ({answer.Length / 1024} KB)", worked[Requests / 2], 0);
        Console.WriteLine($"{worked[Requests / 2] / 1e6:0.000} ms (at most 0.2)");
        Console.WriteLine($"{longest.Max() / 1e6:0.000} ms in one frame at worst (at most 16)");
    }

    /// <summary>
    /// Unlike MeasureAnswer this takes elapsed time, so the back end's work and the way there and
    /// back count too.
    /// </summary>
    private static void MeasureLocalBackend()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        var mainThread = new BusyDispatcher();
        using var kit = MakeKit(backend.Address, mainThread);
        LogIn(kit, mainThread);
        var service = new GamesService(kit.Get<IQSRService>());
        var times = new double[Requests];
        for (var i = -WarmUp; i < Requests; i++)
        {
            var start = Stopwatch.GetTimestamp();
            mainThread.Do(() => service.FetchGames(Poll, false, null));
            if (i >= 0)
                times[i] = Stopwatch.GetElapsedTime(start).TotalNanoseconds;
        }
        Array.Sort(times);
        Measure.Print("requests: the local back end's answer", times[Requests / 2], 0);
        Console.WriteLine($"{times[Requests / 2] / 1e6:0.000} ms (at most 1)");
    }

    /// <summary>
    /// Creates a new account and turns its ids and token into a session. The client must hold that
    /// session before the session service is called, and the requests measured afterwards go out
    /// through the same kit.
    /// </summary>
    private static void LogIn(Plenk kit, BusyDispatcher mainThread)
    {
        var client = kit.Get<ServiceClientBase>();
        var identity = new IdentityService(client, ServiceEnvironment.Production);
        var account = mainThread.Do(() => identity.Create(null, "en_US")).SuccessValue;
        var player = account.GameAccount!.PlayerId;
        var session = new ServiceSession(null, player.ToVrid(), Snid.IrvoGameAccount, new Snuid($"{player}"), null);
        session.SetPlayerId(player);
        session.SetToken(account.IrvoToken!.Token, account.IrvoToken.ExpiresAt);
        client.SetSession(session);
        mainThread.Do(() => kit.Get<ISessionService>().Create("", isGuest: true, updateEmail: false));
    }

    /// <summary>
    /// The given dispatcher is set both for the kit and in the service settings, so that work
    /// either of them hands to the main thread lands in the one being measured.
    /// </summary>
    private static Plenk MakeKit(string address, BusyDispatcher mainThread)
    {
        var kit = new Plenk.Builder(new PlenkSettings("7", "7", "1"));
        kit.Register<PlenkDependencyRequests>();
        kit.Register<PlenkDependencyCoreNetEngine>();
        kit.Set<PreferencesBase>(new InMemoryPreferences());
        kit.Set<DeviceInfoBase>(new DeviceInfoDefault());
        kit.Set<ThreadDispatcherBase>(mainThread);
        kit.Set(new Random(1));
        kit.Set<IEventBus>(new ConcurrentEventBus());
        // The address is that of a server started by the benchmark, hence the custom URL has to be
        // allowed.
        kit.Set(
            new ServicesSettings.Builder
            {
                BriskoAppId = "7",
                BriskoServiceUrl = address,
                AllowCustomServiceUrl = true,
                ThreadDispatcher = mainThread,
            }.Build()
        );
        return kit.Build(false);
    }
}
