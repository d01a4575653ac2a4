/*
 * Plays games between two players through a real exchange with a back end, and checks that both
 * devices and the back end's replay end up with the same moves and board. Play drives it: Meet
 * logs both players in before the first game; then each round switches devices, lets Learn bring
 * the last move across and MakeMove play the next. _app is the device that is on and _other the
 * one that is off, so Player, Opponent, Games and Moves refer to someone or something else after a
 * Switch, and to a new app after KillApp. With News.ByBadLine, _chance decides when the back end
 * or the app is killed.
 */
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

/// <summary>
/// Two people at their own devices, of which one is switched on at a time. Between them and the game's own back end lies a
/// bad line, if the test wants one, and all three programs are killed then.
/// </summary>
public sealed partial class TwoPlayersTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly Tests.BadLine _line;
    /// <summary>
    /// Seeded, so that the same draws come in the same order; the longer tests put in seeds of
    /// their own.
    /// </summary>
    private Random _chance = new(5);
    private IMortalBackend _backend;
    private TestApp _app;
    /// <summary>
    /// Null until Meet has made the second device.
    /// </summary>
    private TestApp _other = null!;
    /// <summary>
    /// Empty until the first Play, which then calls Meet; later games of the same test keep the
    /// couple.
    /// </summary>
    private HqxId _first;
    private HqxId _second;

    public TwoPlayersTest()
    {
        // The steps depend on each other: the app needs the line's address, and the back end needs
        // the app's clock. So the line is started first and gets a callback for the back end's
        // address, which also finds a back end that is put in its place later.
        _line = Task.Run(() => Tests.BadLine.Start(() => _backend!.Address, seed: 3)).GetAwaiter().GetResult();
        _line.Badness = 0;
        _app = new(static table => table.AddAllBelowFeatures(), address: _line.Address);
        _backend = new MortalBackend(_app.Clock);
        English.Load(_app);
    }

    public enum News
    {
        Told,
        Fetched,

        /// <summary>Whatever comes first, and requests, answers and whole runs of all programs get lost.</summary>
        ByBadLine,
    }

    public static TheoryData<int> Couples => [.. Enumerable.Range(1, 10)];

    private HqxId Player => _app.Get<UserManager>().CurrentUserId;

    private HqxId Opponent => Player == _first ? _second : _first;

    private GamesManager Games => _app.Get<GamesManager>();

    private MovesManager Moves => _app.Get<MovesManager>();

    public void Dispose()
    {
        _app.Dispose();
        _backend.Dispose();
        // Run on the thread pool, so that blocking here doesn't hold up a continuation that wants
        // this thread.
        Task.Run(async () => await _line.DisposeAsync()).GetAwaiter().GetResult();
        _log.Dispose();
    }

    [Theory]
    [InlineData(News.Told)]
    [InlineData(News.Fetched)]
    [InlineData(News.ByBadLine)]
    public void Both_devices_know_the_same_game(News news) => Play(news, moves: 6);

    [Fact]
    public void Helpers_are_paid_once_and_swaps_reach_both_through_a_bad_line() =>
        Play(News.ByBadLine, moves: 6, helpers: true);

    /// <summary>Takes some minutes.</summary>
    [Fact(Explicit = true)]
    public void That_holds_for_100_whole_games()
    {
        for (var game = 0; game < 100; game++)
            Play((News)(game % 3), moves: int.MaxValue);
    }

    /// <summary>Each takes some minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData(5)]
    [InlineData(6)]
    public void That_holds_for_200_whole_games_with_helpers(int seed)
    {
        _chance = new(seed);
        for (var game = 0; game < 200; game++)
            Play(News.ByBadLine, moves: int.MaxValue, helpers: true);
    }

    /// <summary>
    /// Ten couples, whose back ends are processes of their own. Each takes some ten minutes, also beside others: what a couple
    /// shares belongs to the process of its test. "-diagnostics" tells how far they are.
    /// </summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(Couples))]
    public void That_holds_for_100_000_faults(int couple)
    {
        (_chance, _line.Chance) = (new(couple), new(couple));
        // Replaced before the first game; the line finds the new back end through its callback.
        _backend.Dispose();
        _backend = new MortalProcess(_app.Clock);
        // Ends by the number of faults and not of games: ten couples with 10,000 each make the
        // 100,000. Every second game is played with helpers.
        for (var game = 0; _line.Faults < 10_000; game++)
        {
            Play(News.ByBadLine, moves: int.MaxValue, helpers: game % 2 == 1);
            TestContext.Current.SendDiagnosticMessage($"Couple {couple}: {game + 1} games, {_line.Faults} faults");
        }
    }

    /// <summary>
    /// The restart on a new device gives the second player. That device stays on, so the second
    /// player creates the first game.
    /// </summary>
    private void Meet()
    {
        Start();
        _first = Player;
        _other = _app;
        _app = _app.Restart(onNewDevice: true);
        Start();
        _second = Player;
    }

    /// <summary>
    /// Plays until the game is over or has the given number of moves: with 6, the loop ends once
    /// the last move has index 5, and int.MaxValue leaves the end to the game. The first round runs
    /// without a last move and without a switch, since the creator begins.
    /// </summary>
    private void Play(News news, int moves, bool helpers = false)
    {
        if (_first.IsEmpty())
            Meet();
        var id = Await(Games.CreateStandardGame(Opponent, GameCreateType.Discover, GameType.Classic))!.Id!.Value;
        var owned = helpers ? GiveHelpers(id) : [];
        MoveData? last = null;
        while (last is null || !Games.GetGame(id)!.IsGameOver && last.MoveIndex < moves - 1)
        {
            if (last is not null)
                Switch();
            Learn(news, id, last);
            if (helpers && Games.GetGame(id)!.IsLocalPlayersTurn && (last is null || _chance.Next(3) == 0))
                UseInTurn(news, id);
            // A killed device may have forgotten what it was told.
            UntilTurn(id);
            MakeMove(news, id, helpers);
            // Read from the app again, which MakeMove may have restarted.
            last = Games.GetGame(id)!.LastMove!;
            // The device may be off before the back end hears of it.
            if (helpers && _chance.Next(3) == 0)
                Use(news, id, EconomyManager.StoreHindsightProductId);
        }
        // From here on the line is good, so that the checks compare what has settled and not what
        // is still under way.
        _line.Badness = 0;
        // The order matters: Record fetches the game, and TableOf builds the board from what the
        // device has then.
        var (record, table) = (Record(id), TableOf(id));
        // This device has to send its uses before it is switched off. The same call after the
        // switch does it for the other one, and only then is the ledger complete.
        if (helpers)
            AgreeOnHelpers();
        Switch();
        Assert.Equal(record, Record(id));
        // One table is expected twice: from the other device and from the back end's own replay of
        // the game.
        Assert.Equal([table, table], [TableOf(id), TableOf(_backend.Replay(id))]);
        Assert.Equal(record, Await(Games.FetchGameAsync(id))!.Moves.Select(Describe));
        Assert.DoesNotContain(_log.Texts, static text => text.Contains("out of sync"));
        if (!helpers)
            return;
        AgreeOnHelpers();
        AssertPaidOnce(id, owned);
    }

    private void Learn(News news, long id, MoveData? last)
    {
        // Only now, since the game was created over a good line; Play makes the line good again
        // after the last move.
        if (news == News.ByBadLine)
            _line.Badness = 0.3;
        if (last is null)
            return;
        // A move is pushed only to a device that knows the game, and with a bad line only half of
        // the time. In the other cases UntilTurn has to fetch it.
        if (Games.GetGame(id) is not null && (news == News.Told || news == News.ByBadLine && _chance.Next(2) == 0))
            ScriptedGames.Push(last);
        UntilTurn(id);
    }

    private void UntilTurn(long id) =>
        _app.Until(() =>
        {
            // The end of the game counts too, as the turn may not come any more. A game that the
            // device doesn't know is null and matches neither pattern, so it is fetched.
            if (Games.GetGame(id) is { IsLocalPlayersTurn: true } or { IsGameOver: true })
                return true;
            Fetch();
            return false;
        });

    private void MakeMove(News news, long id, bool helpers)
    {
        var game = Games.GetGame(id)!;
        if (game.IsGameOver)
            return;
        var board = GameSimulationFactory.CreateSimulation(game);
        board.StepToLastMove();
        Assert.False(board.IsOutOfSync);
        if (board.IsGameOverState)
        {
            // Only its end hasn't been heard of. The back end's clock may go slower than the test's, until it starts anew.
            if (news == News.ByBadLine)
                _backend.Kill();
            _app.Until(() =>
            {
                _app.Skip(TimeSpan.FromSeconds(10));
                Fetch();
                return game.IsGameOver;
            });
            return;
        }
        // A swap doesn't end the turn: the bot plays on the same board afterwards. At the first
        // move it doesn't depend on chance, so that AssertPaidOnce finds a swap in the game; later
        // it is made half of the time.
        if (
            helpers
            && board is { IsLocalPlayersTurn: true, RemainingTileCount: > 1 }
            && (board.MoveCount == 0 || _chance.Next(2) == 0)
        )
        {
            var swap = new GameSimulation.SwapPlusMove(board.GetLocalPlayerTileRack().Tiles.Take(2));
            Assert.True(swap.Apply(board));
            Moves.Commit(swap, board);
        }
        var move = new Bot().PlayTurn(board, Player, _chance);
        // The end is judged on the board after the bot's move and goes along with it. Nothing
        // waits for the sending here, so a kill can strike while it is under way; the last loop
        // waits until all is sent.
        var sending = Moves.SendMove(game, move, board.CheckAndMarkGameAsOver());
        if (news == News.ByBadLine && _chance.Next(4) == 0)
            _backend.Kill();
        if (news == News.ByBadLine && move.Text is not null && _chance.Next(3) == 0)
        {
            // Played is played, also when the device has no power any more.
            _app.Until(() => IsStored(id, move.MoveIndex));
            KillApp();
        }
        // Moves is looked up on each round, so after KillApp it is the restarted app that has to
        // send what it finds in its storage.
        _app.Until(() =>
        {
            _app.Skip(TimeSpan.FromSeconds(10));
            Fetch();
            Moves.OnEvent(new WillPollGamesEvent());
            return !Moves.HasSomethingToSend;
        });
    }

    /// <summary>
    /// The move at index 4 is stored once the text under the game's key lists 5 moves. A game
    /// without a text counts as not stored.
    /// </summary>
    private bool IsStored(long game, int move) =>
        _app.Storage.Texts.TryGetValue($"GamesManager/{game}", out var text)
        && JObject.Parse(text)["Moves"]!.Count() > move;

    /// <summary>Nothing is stored on the way out.</summary>
    private void KillApp()
    {
        // While this is set, storing fails, so the new app finds only what was stored before. It
        // has to be cleared before Start, so that the new app can store again.
        _app.Storage.Failure = new IOException("The app was killed.");
        _app = _app.Restart();
        _app.Storage.Failure = null;
        Start();
    }

    private void Fetch() => Await(Games.FetchGames(GamePollSubType.Timer, forceRefresh: true));

    /// <summary>Lets time pass, since what fails is tried again after a while.</summary>
    private T Await<T>(Task<T> task)
    {
        _app.Until(() =>
        {
            if (!task.IsCompleted)
                _app.Run(seconds: 0.1);
            return task.IsCompleted;
        });
        // The task is complete by now, so this doesn't block; if it failed, its own exception is
        // thrown here.
        return task.GetAwaiter().GetResult();
    }

    private string[] Record(long id)
    {
        Fetch();
        return [.. Games.GetGame(id)!.Moves.Select(Describe)];
    }

    private string TableOf(long id)
    {
        // Played through from the moves and not read from stored scores, so it shows whether the
        // same moves lead to the same board.
        var simulation = GameSimulationFactory.CreateSimulation(Games.GetGame(id)!);
        simulation.StepToLastMove();
        return TableOf(simulation);
    }

    /// <summary>The board, and each player's points and rack.</summary>
    private static string TableOf(GameSimulation simulation) =>
        $"{simulation.BoardChecksum} {PlayerOf(simulation, 0)} {PlayerOf(simulation, 1)}";

    /// <summary>
    /// Racks are compared by the tiles' places in the bag, in order, so equal letters from other
    /// tiles still count as a difference.
    /// </summary>
    private static string PlayerOf(GameSimulation simulation, int player) =>
        $"{simulation.GetScoreForPlayer(player)}: {string.Join(
            ' ',
            simulation.GetTileRackForPlayer(player).Tiles.Select(static tile => tile.TileBagIndex)
        )}";

    /// <summary>
    /// Includes the id, so that devices holding the same word under different ids don't pass as
    /// equal.
    /// </summary>
    private static string Describe(MoveData? move) => $"{move!.Id} {move.UserId} {move.Text} {move.Points}";

    /// <summary>
    /// The app that is on goes on to the other's device. What stays in _other stands for the device
    /// just left, which the next switch returns to.
    /// </summary>
    private void Switch()
    {
        var device = _other;
        _other = _app;
        _app = _app.RestartOn(device);
        Start();
    }

    private void Start()
    {
        // Read only so that the manager exists before the log-in.
        _ = Moves;
        Assert.True(Await(_app.LogInAsync()));
        // The log-in alone isn't enough: Player needs the current user, and moves can only be made
        // once their manager is initialized.
        _app.Until(() =>
        {
            if (_app.Get<UserManager>().HasCurrentUser.Value && Moves.IsInitialized.Value)
                return true;
            _app.Skip(TimeSpan.FromSeconds(1));
            return false;
        });
    }
}
