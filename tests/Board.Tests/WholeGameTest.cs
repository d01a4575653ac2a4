/*
 * Starts the app, creates a game and plays it until four moves are made, then resigns and compares
 * the points on the board with those in the result. PlayTurn lets a Bot find a word in a
 * simulation of its own, and Lay and Drag carry that word to the shown board tile by tile. In
 * between, the loop fetches the opponent's moves. The game, its simulation and the screen don't
 * advance in one step, so app time runs between actions.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Board;

/// <summary>Plays with a finger on the board screen, against a practice partner of the local back end.</summary>
public sealed class WholeGameTest : IDisposable
{
    private static readonly HqxId Partner = new(1002);

    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>()
    );

    /// <summary>
    /// There is none until ActivateGame has run, so use it after that.
    /// </summary>
    private GameboardViewModel Board => GameboardViewModel.LastActiveGameboard!;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Words_are_laid_with_the_finger_until_the_player_resigns_and_sees_the_result()
    {
        // The results are dropped: the managers are asked for so that they exist before play
        // starts.
        _app.Get<ExternalAssetManager>();
        _app.Get<GameUIManager>();
        var player = _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _app.ShowUIRoot();
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        var game = _app.Wait(
            _app.Get<GamesManager>()
                .CreateGame(
                    new()
                    {
                        CreateType = nameof(GameCreateType.Discover),
                        OpponentId = Partner,
                        // The player's first tiles make a word.
                        RandomSeed = 5,
                        Game = new(new() { GameLang = new(LocaleCode.EN) }),
                    }
                )
        )!;
        var simulation = _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: true))!;
        _app.Get<GameboardManager>().ActivateGame(simulation, new GameboardNavigationRouteParameters(game));
        _app.Run(3);

        Tap("Swap");
        Assert.Contains(game.Opponent!.DisplayName, _app.Stage.Text("SwapBody"), StringComparison.Ordinal);
        Tap("Cancel");

        // Counts the moves of both sides. The player moves when the screen is idle and no move of
        // his is pending; otherwise the loop just lets time pass.
        while (game.Moves.Count < 4)
        {
            if (
                Board.CurrentState == GameboardUIState.Idle
                && game is { IsLocalPlayersTurn: true, HasPendingMove: false }
            )
                PlayTurn(game, player);
            _app.Run(0.5);
            if (game.IsLocalPlayersTurn)
                continue;
            // Moves the clock on and forces a fetch, so the opponent's answer is picked up without
            // waiting for the next poll.
            _app.Skip(TimeSpan.FromSeconds(10));
            _app.Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.Timer, forceRefresh: true));
        }
        _app.Run(4);
        // Read before resigning, so the result is held against the score that stood on the board.
        var points = simulation.LocalPlayerScore;
        Assert.True(points > 0);
        Assert.Equal($"{points}", _app.Stage.Text("LocalPlayer/Points"));

        Tap("More", "Resign", "Primary");
        _app.Run(3);
        Assert.Equal($"{points}", _app.Stage.Text("YourPoints"));
        _app.Until(() => game.IsGameOver && !game.HasPendingMove);
    }

    private void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            _app.Stage.Tap(name);
            _app.Run(0.5);
        }
    }

    /// <summary>
    /// The bot's move happens in the preview alone and serves as a plan; the real one is made by
    /// dragging tiles and tapping Play. If the bot finds no move, the player passes through the
    /// menu.
    /// </summary>
    private void PlayTurn(GameModel game, HqxId player)
    {
        var preview = GameSimulationFactory.CreateSimulation(game);
        // Brings the preview up to the present board, or the bot would plan on an earlier one.
        preview.StepToLastMove();
        if (!new Bot().TryPlayMove(preview, player, out _, out _))
        {
            Tap("More", "Pass", "Primary");
            return;
        }
        foreach (var piece in preview.LastMoveHistory!.PieceMoves)
            Lay(piece);
        Assert.Equal(StagedMoveState.ValidPlacement, Board.StagedMoveState);
        _app.Stage.Tap("Play");
    }

    private void Lay(TileMove piece)
    {
        var letter = Board.Simulation!.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)!.Text;
        // A blank lies on the rack without a letter, so it is found as "Tile blank". Once dropped,
        // it asks for its letter, which is the one the bot chose.
        var isBlank = piece.Tile.IsBlankTile;
        Drag(isBlank ? "Tile blank" : $"Tile {letter}", piece.Coord);
        if (isBlank)
        {
            _app.Run(0.5);
            _app.Stage.Tap($"Letter {letter}");
            _app.Run(0.5);
        }
        _app.Run(0.2);
    }

    private void Drag(string tile, Coord square)
    {
        var board = Board.Board!;
        // Zoomed out, the target square is in view wherever it lies.
        if (board.IsZoomedIn)
        {
            board.ZoomOut(force: true);
            _app.Run(0.1);
        }
        _app.Stage.Drag($"RackTiles/{tile}", "Squares", board.GetLocalPositionForCoord(square));
    }
}
