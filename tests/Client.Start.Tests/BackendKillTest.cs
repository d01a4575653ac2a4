using System.Diagnostics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Client;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>A whole game on the screen, whose back end is killed in the middle of turns.</summary>
public sealed class BackendKillTest : IDisposable
{
    private readonly TestGame _game = new(isAlone: false);
    private readonly Random _chance = new(5);
    private Process? _process;
    private int _kills;

    public BackendKillTest() =>
        _game.Finder = new(OwnBackend.FolderIn(_game.Folder), () => _process = Launch(), TimeProvider.System);

    /// <summary>Takes some minutes, and a hundred kills a quarter of an hour.</summary>
    [Theory(Explicit = true)]
    [InlineData(3)]
    [InlineData(100)]
    public void Each_move_arrives_and_the_game_goes_on_to_its_end(int kills)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        while (true)
        {
            PlayToTheEnd();
            if (_kills >= kills)
                break;
            // Points and prizes are counted first.
            _game.Stage.Run(10);
            _game.Tap("Panel/Again");
        }
    }

    [Fact(Explicit = true)]
    public void Whoever_taps_right_after_that_comes_to_his_game_without_another_word()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("DiscoverCard_02/Play");
        _game.Until(() => _game.Stage.CanTap("CreateGameDialog/Play"));
        _process!.Kill();
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("On its way"));
            return BoardPlay.IsIdle;
        });
    }

    public void Dispose()
    {
        // Otherwise it would start another one.
        _game.Close();
        _process?.Kill();
        _process?.WaitForExit();
        _game.Finder!.Dispose();
        _game.Dispose();
    }

    private void PlayToTheEnd()
    {
        GameModel? game = null;
        _game.Until(() =>
        {
            var root = ModelRoot.Instance!;
            var id = root.GameboardManager.ActiveGameId.Value;
            game = root.GamesManager.ActiveGames.SingleOrDefault(one => one.Id == id);
            return game is not null && _game.Stage.Has("Rack") && !_game.Stage.Has("Panel/Again");
        });
        var turns = 0;
        while (!game!.IsGameOver)
        {
            var moves = game.Moves.Count;
            if (game.IsLocalPlayersTurn)
            {
                _game.Until(() => GameboardViewModel.LastActiveGameboard!.CurrentState == GameboardUIState.Idle);
                _game.Stage.Run(1);
                var isLaid = BoardPlay.LayWord();
                KillPerhaps();
                if (isLaid)
                    _game.Tap("Tools/Play");
                else
                    Pass();
                turns++;
            }
            KillPerhaps();
            _game.Until(() => game.Moves.Count > moves && !game.HasPendingMove || game.IsGameOver);
        }
        _game.Until(() => _game.Stage.Has("Panel/Again"));
        Assert.False(game.IsOutOfSync);
        var own = ModelRoot.Instance!.UserManager.CurrentUserId;
        Assert.Equal(turns, game.Moves.Count(move => move!.UserId == own && !move.IsGameEndingMove()));
    }

    private void KillPerhaps()
    {
        if (_chance.Next(4) != 0)
            return;
        _process!.Kill();
        _kills++;
    }

    private void Pass()
    {
        _game.Tap("Tools/More");
        _game.Tap("Menu/Pass");
        _game.Tap("StandardDialog/Primary");
    }

    private Process Launch()
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Client.exe" : "Client");
        return Process.Start(OwnBackend.StartOf(program, CommandLine.Parse(["--data", _game.Folder])))!;
    }
}
