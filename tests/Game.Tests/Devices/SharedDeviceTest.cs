/*
 * Lets two accounts use one app in turn while requests or answers are cut off, and checks that
 * nothing confirmed is lost and nothing crosses over to the other player. The test first creates
 * both accounts, then plays the turns, then checks each player on a mended connection. A turn's
 * number is both its note and its game's seed, which tells whose it was. Player keeps two accounts
 * of events: turns that were tried, and games and notes that were confirmed.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Tests.Login;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Devices;

/// <summary>Two players take turns at one device, whose connection breaks at any moment.</summary>
public sealed class SharedDeviceTest : IDisposable
{
    private const int Turns = 100;

    private static readonly HqxId Hoot = new(1001);

    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures());
    /// <summary>
    /// The fixed seed draws the same sequence of choices in each run.
    /// </summary>
    private readonly Random _chance = new(3);
    private readonly EmailPlayer _owner = new();

    private LoginManager Login => _app.Get<LoginManager>();

    private RemoteStorageManager Storage => _app.Get<RemoteStorageManager>();

    private ICollection<Pid> Notes => Storage.Facade<RemoteStorageModel.Guilds>().Model.CurrentPlayerInvitedVrids;

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Each_has_what_he_did_himself()
    {
        _owner.Listen(_app);
        // Reading the property fetches the manager from the app before play starts.
        _ = Storage;
        _app.Play();
        Player[] players = [new("ann@example.com"), new("ben@example.com")];
        foreach (var player in players)
        {
            _app.Wait(Login.LoginAsGuest());
            LogIn(player);
            // Kept from the first login, so that every later turn can check that the same address
            // leads to the same account.
            player.Id = Login.HqxId;
            // Beginners get other hands than they ask for.
            _app.Backend.Do(call =>
                call.Data.Run($"insert into plays values ({player.Id.Value}, 0, 0, 0, 0, '', 0, 0, 0, 0, 0, '')")
            );
            _app.Wait(Login.Logout());
        }
        Assert.Distinct(players.Select(player => player.Id));
        // Turn 1 goes to players[1] and turn 2 to players[0], so one has the odd numbers and the
        // other the even ones, 50 each.
        for (var turn = 1; turn <= Turns; turn++)
            Play(players[turn % 2], turn);
        foreach (var player in players)
            Check(player);
    }

    private void Play(Player player, int turn)
    {
        // Noted before anything is tried, because even a turn without a confirmation may leave a
        // note or a game behind.
        player.Turns.Add(turn);
        LogIn(player);
        Assert.Equal(player.Id, Login.HqxId);
        Break();
        // A patient player waits for the storage before and after his change, so it must survive.
        // An impatient one logs out with the outcome open, and only his turn is recorded.
        var isPatient = _chance.Next(2) == 0;
        if (isPatient)
            UntilSaved();
        Notes.Add(new Pid(turn));
        var game = Begin(seed: turn);
        if (isPatient)
        {
            UntilSaved();
            // Added only after UntilSaved has returned, since Check demands every note in this
            // list.
            player.Notes.Add(turn);
            if (_app.Wait(game).ResponseValue is { Id: { } id })
                player.Games.Add(id);
        }
        else if (_chance.Next(2) == 0)
            _app.Run(seconds: 0.1);
        // Replaces a cut that has not struck yet, and so can hit the logout or the next player's
        // login.
        Break();
        _app.Wait(Login.Logout());
    }

    private void UntilSaved() =>
        _app.Until(() =>
        {
            _app.Skip(TimeSpan.FromSeconds(5));
            return Storage.WhenFirstFetchComplete.IsCompleted && !Storage.HasSomethingToSend;
        });

    private void Check(Player player)
    {
        Mend();
        LogIn(player);
        _app.Until(() => Storage.WhenFirstFetchComplete.IsCompleted);
        var all = new FetchGamesParams(GamePollType.Load, GamePollSubType.ColdLaunch);
        var games = _app.Wait(
            new GamesService(_app.Kit<IQSRService>()).FetchGames(all, false, null)
        ).ResponseValue!.Games!;
        // Each turn has its own seed, so a seed found twice would mean that one turn made two
        // games.
        Assert.Distinct(games.Select(game => game.RandomSeed));
        Assert.Empty(player.Games.Except(games.Select(game => game.Id!.Value)));
        // Where one deals vowels or consonants alone, another that lies so far behind it takes its place.
        Assert.Empty(games.Select(game => (int)(game.RandomSeed % 1_000_003)).Except(player.Turns));
        var notes = Notes.Select(note => (int)note.Value).ToList();
        // What was confirmed must be there, and what is there must come from his own turns.
        // Unconfirmed notes may be present or missing.
        Assert.Empty(player.Notes.Except(notes));
        Assert.Empty(notes.Except(player.Turns));
        _app.Wait(Login.Logout());
    }

    private void LogIn(Player player)
    {
        while (!_app.Wait(_owner.LogIn(player.Address)))
        {
            // Takes away a pending cut as well, so the next attempt is not broken by it.
            Mend();
            // Nobody gets more than a few codes at a time.
            _app.Skip(TimeSpan.FromMinutes(10));
        }
    }

    private Task<ServiceClientResult<GameResponse>> Begin(int seed) =>
        new GamesService(_app.Kit<IQSRService>()).CreateGame(new() { OpponentId = Hoot, RandomSeed = seed });

    /// <summary>One of the next requests gets lost, or its answer.</summary>
    private void Break()
    {
        // With 3 drawn, three requests pass and the fourth is cut. The counter then goes below
        // zero, so the cut strikes once.
        var left = _chance.Next(10);
        var cut = _chance.Next(2) == 0 ? Cut.BeforeRequest : Cut.BeforeAnswer;
        _app.Connection.NextCut = _ => left-- == 0 ? cut : Cut.None;
    }

    private void Mend() => _app.Connection.NextCut = static _ => Cut.None;

    /// <summary>When he played, and what of it the back end has confirmed.</summary>
    private sealed record Player(string Address)
    {
        public HqxId Id { get; set; }
        public List<int> Turns { get; } = [];
        public List<long> Games { get; } = [];
        public List<int> Notes { get; } = [];
    }
}
