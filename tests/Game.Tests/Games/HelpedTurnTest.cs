using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class HelpedTurnTest : IDisposable
{
    private const string StoredAccounts = "brisko_accounts_v2_7";

    private static readonly HqxId Partner = new(1002);

    private readonly RecordedLog _log = new();
    private TestApp _app = new(static table => table.AddAllBelowFeatures());

    private GamesManager Games => _app.Get<GamesManager>();

    private MovesManager Moves => _app.Get<MovesManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_helper_that_was_paid_for_without_a_connection_is_on_at_the_players_other_device(bool isKilled)
    {
        Start();
        var game = _app.Wait(Games.CreateStandardGame(Partner, GameCreateType.Discover, GameType.Classic))!;
        _app.Answers.Lost = static _ => Loss.Request;
        (game.GameData.LastWordclueMoveIndex, game.GameData.AverageWordScore) = (game.CurrentMoveIndex, 12);
        Games.KeepHelpedTurn(game);
        _app.Until(() => _app.Storage.Texts.ContainsKey($"GamesManager/{game.Id}"));
        if (isKilled)
        {
            _app.Storage.Failure = new IOException("The app was killed.");
            _app = _app.Restart();
            _app.Storage.Failure = null;
            Start();
        }
        _app.Answers.Lost = null;
        Fetch();
        _app.Until(() => !Games.HasSomethingToSend);

        var account = _app.Preferences.GetString(StoredAccounts, "");
        _app = _app.Restart(onNewDevice: true);
        _app.Preferences.SetString(StoredAccounts, account);
        Start();
        Fetch();
        var data = Games.GetGame(game.Id!.Value)!.GameData;
        Assert.Equal((0, 12), (data.LastWordclueMoveIndex, data.AverageWordScore));
    }

    /// <summary>It was about other tiles, and the back end hears of the new ones last.</summary>
    [Fact]
    public void A_clue_ends_with_a_swap_that_was_made_without_a_connection()
    {
        English.Load(_app);
        _ = Moves;
        Start();
        _app.Backend.Do(call =>
            call.Feature<Wallet>().Give(call, _app.Get<LoginManager>().HqxId, "lxo2_tile_swap_plus_ftue", "gift")
        );
        var game = _app.Wait(Games.CreateStandardGame(Partner, GameCreateType.Discover, GameType.Classic))!;
        game.GameData.LastWordclueMoveIndex = game.CurrentMoveIndex;
        Games.KeepHelpedTurn(game);
        _app.Until(() => !Games.HasSomethingToSend);

        _app.Answers.Lost = static request =>
            request.RequestId == "post_inventory_items_use" ? Loss.Request : Loss.Nothing;
        var board = GameSimulationFactory.CreateSimulation(game);
        board.StepToLastMove();
        var swap = new GameSimulation.SwapPlusMove(board.GetLocalPlayerTileRack().Tiles.Take(2));
        Assert.True(swap.Apply(board));
        game.GameData.LastWordclueMoveIndex = -1;
        Moves.Commit(swap, board);
        _app.Wait(Games.FetchGameAsync(game.Id!.Value));
        _app.Answers.Lost = null;
        _app.Wait(Moves.SendPendingActions(game));
        _app.Wait(Games.FetchGameAsync(game.Id.Value));
        Assert.Equal((0, -1), (game.PendingPartialMoves.Count, game.GameData.LastWordclueMoveIndex));
    }

    [Fact]
    public void A_clue_on_a_board_that_is_made_anew_with_each_start_is_still_on()
    {
        Start();
        var board = BoardOf(seed: 7);
        (board.GameData.LastWordclueMoveIndex, board.GameData.AverageWordScore) = (0, 12);
        Games.KeepHelpedTurn(board);
        _app.Run(1);
        _app = _app.Restart();
        Start();
        foreach (var (seed, clue, average) in new (int, int?, float?)[] { (7, 0, 12), (8, null, null) })
        {
            board = BoardOf(seed);
            Games.RecallBoard(board);
            Assert.Equal((clue, average), (board.GameData.LastWordclueMoveIndex, board.GameData.AverageWordScore));
        }

        static GameModel BoardOf(int seed)
        {
            var game = new GameModel();
            game.UpdateFromResponse(new() { RandomSeed = seed, GameData = new() });
            return game;
        }
    }

    /// <summary>Else this device would tell the back end that it is still on, and it would cost nothing.</summary>
    [Fact]
    public void A_clue_ends_with_a_swap_on_another_device()
    {
        var game = new GameModel();
        game.UpdateFromResponse(
            new()
            {
                Id = 1,
                GameData = new() { LastWordclueMoveIndex = 0 },
            }
        );
        var swapped = new IntermediateStateModel { PartialMoves = [new() { Id = "7_0_0" }] };
        game.UpdateFromResponse(
            new()
            {
                Id = 1,
                GameData = new() { LastWordclueMoveIndex = -1, IntermediateState = swapped },
            }
        );
        Assert.Equal((-1, false), (game.GameData.LastWordclueMoveIndex, game.HasUntoldHelper));
    }

    private void Start()
    {
        _ = Games;
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
    }

    private void Fetch() => _app.Wait(Games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
}
