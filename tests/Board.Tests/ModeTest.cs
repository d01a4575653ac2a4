/*
 * Checks two ways in which other code can take part in the board: a BoardMode, which decides about
 * resigning and the end of a game, and an ISquareChooser, which receives a tapped square. Two
 * small classes record what the board asks of them.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Board;

public sealed class ModeTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_mode_says_when_one_may_give_up_and_how_its_games_end()
    {
        var root = ModelRoot.Instance!;
        var mode = new StrictMode(root.DialogManager);
        root.GameUIManager.AddMode(GameType.Classic, mode);
        _board.Tap("More");
        // Bag shows that the menu is open, so a missing Resign is due to the mode.
        Assert.Equal((true, false), (_board.Stage.Has("Bag"), _board.Stage.Has("Resign")));
        _board.TidyUp();
        // Called directly, since the menu no longer offers it. The mode returns no dialog for the
        // end, so no result appears although the game has ended.
        _board.Screen.OnResignConfirmed();
        _board.Stage.RunUntil(() => mode.HasEnded);
        Assert.False(_board.IsOver);
    }

    [Fact]
    public void A_tap_on_the_board_goes_to_whoever_asked_last()
    {
        var (one, other) = (new Chooser(), new Chooser());
        _board.Screen.ChooseSquare(one);
        // A second request ends the first, so only one chooser is waiting and the tap reaches it
        // alone.
        _board.Screen.ChooseSquare(other);
        Assert.Equal((false, true), (one.IsAsking, other.IsAsking));
        var board = _board.Screen.Board!;
        board.OnBoardClicked(board.GetWorldPositionForCoord(new(3, 4)));
        Assert.Equal((null, new Coord(3, 4)), (one.Square, other.Square));
        // Taking a tile calls off the choice of a square.
        _board.Tap("Tile F");
        Assert.False(other.IsAsking);
    }

    private sealed class StrictMode(DialogManager dialogs) : BoardMode(dialogs)
    {
        public bool HasEnded { get; private set; }

        public override DialogController? OpenEndOfGame(GameSimulation simulation)
        {
            HasEnded = true;
            return null;
        }

        public override bool MayResign(GameSimulation simulation) => false;
    }

    private sealed class Chooser : ISquareChooser
    {
        public bool IsAsking { get; private set; }

        public Coord? Square { get; private set; }

        public void BeginChoice() => IsAsking = true;

        public void TakeSquare(Coord square) => Square = square;

        public void EndChoice() => IsAsking = false;
    }
}
