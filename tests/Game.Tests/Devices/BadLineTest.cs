/*
 * Creates games and storage changes over a faulty line until enough games are confirmed, then
 * compares them with what the back end holds. Play makes one attempt and one change per round, and
 * Settle lets the storage finish before the next. The number of the round serves as the game's
 * seed and as the changed value, so duplicates and gaps show up in the final checks.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Storage;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Devices;

/// <summary>A device whose line loses requests and answers, and brings some of them late or twice.</summary>
public sealed class BadLineTest : IDisposable
{
    /// <summary>Nobody plays more at a time.</summary>
    private const int MostGames = 40;

    private static readonly HqxId Hoot = new(1001);

    private readonly RecordedLog _log = new();
    private readonly FaultyDevices _devices = new(
        static table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.AddRemoteStorage();
        },
        seed: 9,
        static app =>
        {
            _ = app.Get<RemoteStorageManager>();
            app.Play();
        }
    );

    private TestApp App => _devices.App;

    private RemoteStorageManager Storage => App.Get<RemoteStorageManager>();

    public void Dispose()
    {
        _devices.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Each_game_and_each_change_is_there_once() => Play(times: 30);

    /// <summary>Takes ten seconds.</summary>
    [Fact(Explicit = true)]
    public void So_are_1000_of_them() => Play(times: 1000);

    private void Play(int times)
    {
        _devices.Play();
        var (games, changes) = (new List<long>(), 0);
        while (games.Count < times)
        {
            // Counts attempts, not confirmed games, since an attempt whose answer got lost may
            // have left a game behind. Games are ended before rounds 1, 41, 81 and so on, so at
            // most 40 attempts lie between.
            if (changes % MostGames == 0)
                _devices.Backend.Do(static call => call.Data.Run($"update games set is_over = true"));
            changes++;
            // Without an answer the round adds no game, but its change still counts: 30 games with
            // two failures take 32 rounds.
            if (Begin(seed: changes) is { } game)
                games.Add(game);
            Storage.Facade<RemoteStorageModel.Guilds>().Model.CurrentPlayerInvitedVrids.Add(new Pid(changes));
            Settle();
        }
        // With no faults at all the run would prove nothing about a bad line.
        Assert.NotEqual(0, _devices.Line.Faults);
        // Set to zero before the stored state is read, so the checks do not depend on luck.
        _devices.Line.Badness = 0;
        var stored = StoredGames();
        Assert.Distinct(stored.Select(game => game.RandomSeed));
        // Goes one way only, because a game may be stored although its answer never arrived.
        Assert.Empty(games.Except(stored.Select(game => game.Id!.Value)));
        Assert.Equal(Enumerable.Range(1, changes), StoredChanges().Order());
    }

    private List<GameResponse> StoredGames()
    {
        var all = new FetchGamesParams(GamePollType.Load, GamePollSubType.ColdLaunch);
        return App.Wait(new GamesService(App.Kit<IQSRService>()).FetchGames(all, false, null)).ResponseValue!.Games!;
    }

    /// <summary>
    /// Reads the blob from the back end and not the model on the device, which would hold the
    /// changes even if none had been sent.
    /// </summary>
    private IEnumerable<int> StoredChanges()
    {
        var id = new BlobId(App.Get<LoginManager>().Pid, "ClientData");
        var document = App.Wait(App.Kit<StorageServiceBase>().GetBlob(id, BlobType.Private)).SuccessValue.Blob;
        return JObject.Parse(document)["Domain.Guilds"]!["currentPlayerInvitedVrids"]!.Values<int>();
    }

    private void Settle() =>
        App.Until(() =>
        {
            // Time moves with each look at the condition, so whatever waits for a later moment
            // gets its turn.
            App.Skip(TimeSpan.FromSeconds(5));
            return Storage.WhenFirstFetchComplete.IsCompleted && !Storage.HasSomethingToSend;
        });

    /// <returns>None when six attempts in a row got lost.</returns>
    private long? Begin(int seed)
    {
        var game = new CreateGameParams
        {
            OpponentId = Hoot,
            RandomSeed = seed,
            Game = new(new() { GameLang = new(LocaleCode.EN) }),
        };
        return App.Wait(new GamesService(App.Kit<IQSRService>()).CreateGame(game)).ResponseValue?.Id;
    }
}
