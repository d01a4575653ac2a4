using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

public sealed class SoloBoardTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GameModel Game => (GameModel)Root.GameboardManager.GameSimulation!.Game;

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Five_words_beat_an_opponent_the_next_one_follows_and_who_gives_up_is_back_on_the_ladder()
    {
        Begin();
        for (var left = 5; left > 0; left--)
        {
            _game.Until(() => State == GameboardUIState.Idle);
            Assert.Equal(left == 1 ? "1 move left" : $"{left} moves left", _game.Stage.Text("MovesLeft/Count"));
            LayWord();
            _game.Tap("Tools/Play");
            if (left > 1)
                _game.Until(() => _game.Stage.HasText($"{Root.GameUIManager.NameOpponent(Game)} is thinking"));
        }
        _game.Tap("Next");
        _game.Until(() => Game is { IsGameOver: false, GameData.GoalIndex: 1 } && State == GameboardUIState.Idle);

        _game.Tap("More");
        _game.Tap("Resign");
        _game.Tap("GiveUp");
        _game.Tap("ToLadder");
        _game.Until(() => _game.Stage.HasText("Solo ladder") && _game.Stage.HasText("you gave up"));
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        SoloChallengeSequence? sequence = null;
        _game.Until(() =>
            Root.AllManagersInitialized.Value
            && (sequence = Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence) is not null
        );
        var ladder = sequence!.SoloChallenges[0];
        _ = Root.SoloChallengeUIManager.CreateGame(0, ladder, showGameboard: true);
        _game.Until(() => Root.GameboardManager.GameboardState is not null);
    }

    private static void LayWord()
    {
        var state = Root.GameboardManager.GameboardState!;
        var moves = new GBBotMoveSelector();
        new Bot().FindPossibleMoves(state.Simulation, moves);
        // A blank would ask for its letter.
        var word = moves
            .Moves.Where(move => move.TileMoves.All(piece => !piece.Tile.IsBlankTile))
            .MaxBy(move => move.Weight)!;
        foreach (var piece in word.TileMoves)
        {
            var tile = Array.FindIndex(state.Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
            state.MoveTileToBoard(tile, piece.Coord, autoZoomInGameboardPos: false);
        }
    }
}
