/*
 * Plays a board in a stage without a window and times its frames, each with its drawing. Run plays
 * a game ahead and opens it, then measures zooms, a carried tile, changing tiles, a board at rest,
 * repeated openings and the bonus of a staged word. All steps share one PlayedBoard, so each must
 * leave it as the next expects: UntilIdle and Settle come before what should start from a quiet
 * board, and CountBonus is last because it changes the game's rules.
 */
using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Goals;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Tests;
using Lexaloo.Tests.Board;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>A game at 1080 x 1920: the frames while the player plays it, and how long it takes to open.</summary>
internal static class BoardBench
{
    private const int Moves = 40;
    private static readonly int Games = Measure.Times(100);
    private static readonly int CarriedFrames = Measure.Times(5000);
    private static readonly int Openings = Measure.Times(15);
    private static readonly int Zooms = Measure.Times(50);
    private const int ZoomFrames = 15;

    public static void Run()
    {
        using var board = new PlayedBoard(device: DrawnScreen.Device, features: static table =>
            table.AddFeaturesBeside<PersonalGoalListHeaderViewModel>()
        );
        using var screen = new DrawnScreen(board.Stage.Stage);
        // Hooks the drawing into the stage, so that the time of a frame includes the picture as
        // well as the layout.
        board.Stage.Stage.Drawing += () => screen.Draw();
        board.PlayAhead(Moves);

        // Kept apart from the openings further down, since only this one pays for what is loaded
        // and compiled once.
        var first = Measure.Once(board.Open);
        Print("from the tap to the first frame, the first time", [first]);
        board.UntilIdle();
        board.Settle();
        Print("the slowest frame of the first zoom", [.. Enumerable.Range(0, Openings).Select(_ => FirstZoom(board))]);
        Print("a frame of a zoom", Zoom(board, Zooms));
        Print("a frame with a tile in the hand", CarryTile(board));
        Print(
            $"a frame in which {board.Simulation.BoardState.State.Count(static tile => tile.IsOccupied)} played tiles change",
            ChangeTiles(board)
        );

        board.Settle();
        // Changes is a running count, so only its growth during the rest is printed.
        var changes = board.Stage.Stage.Changes;
        board.Stage.Run(10);
        Console.WriteLine(
            $"{"board: changes of the picture in 10 seconds of rest", -60} {board.Stage.Stage.Changes - changes, 12}"
        );

        var times = new double[Games];
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < Games; i++)
        {
            times[i] = Measure.Once(board.Open);
            board.UntilIdle();
            // The baseline moves to the middle of the run, so that what the first half leaves in
            // caches isn't counted as left behind. The collection is outside the time of any
            // opening.
            if (i == Games / 2)
                before = GC.GetTotalMemory(forceFullCollection: true);
        }
        Print("from the tap to the first frame", times);
        Measure.Print(
            $"board: what {Games / 2} games leave behind",
            0,
            GC.GetTotalMemory(forceFullCollection: true) - before
        );
        Print("what ten abilities add to a word on the board", CountBonus(board));
    }

    /// <summary>
    /// Opens the board anew, so that its first zoom is measured each time. Zoom returns its times
    /// in ascending order, so the last is the slowest frame.
    /// </summary>
    private static double FirstZoom(PlayedBoard board)
    {
        board.Open();
        board.UntilIdle();
        board.Settle();
        return Zoom(board, zooms: 1)[^1];
    }

    /// <summary>
    /// Returns a time for each frame, sorted from fast to slow. A zoom gives 15 frames in and 15
    /// out, so 50 zooms give 1500 times.
    /// </summary>
    private static double[] Zoom(PlayedBoard board, int zooms)
    {
        var times = new List<double>();
        for (var i = 0; i < zooms; i++)
        {
            // Goes through columns 4 to 10 of row 7 in turn, so that successive zooms don't aim at
            // the same square.
            board.Screen.Board!.ZoomIn(new(4 + i % 7, 7));
            AddFrames();
            board.Screen.Board.ZoomOut(force: false);
            AddFrames();
        }
        return [.. times.Order()];

        void AddFrames()
        {
            for (var frame = 0; frame < ZoomFrames; frame++)
                times.Add(Measure.Once(() => board.Stage.Frame()));
        }
    }

    private static double[] CarryTile(PlayedBoard board)
    {
        var pointers = board.Stage.Stage.Pointers;
        var from = StageTouch.CenterOf(board.Stage.Find("RackTiles").Children[0]);
        var middle = StageTouch.CenterOf(board.Stage.Find("Frame"));
        // Both points are taken before the press, while the tile still lies in the rack.
        pointers.Add(new(PointerAction.Press, from));
        var times = new double[CarriedFrames];
        for (var i = 0; i < CarriedFrames; i++)
        {
            // The tile goes round the middle in a circle of radius 400, a 40th of a radian per
            // frame, or about 251 frames a round. Every timed frame thus has a new position to
            // handle.
            var (sin, cos) = MathF.SinCos(i / 40f);
            pointers.Add(new(PointerAction.Move, middle + new Vector2(cos, sin) * 400));
            times[i] = Measure.Once(() => board.Stage.Frame());
        }
        // Let go where it was picked up, so the board has no staged tile for the next measurement.
        pointers.Add(new(PointerAction.Release, from));
        board.Settle();
        return times;
    }

    private static double[] ChangeTiles(PlayedBoard board)
    {
        var tiles = board.Screen.MeldedTilesController!;
        var times = new double[Games];
        for (var i = 0; i < Games; i++)
        {
            // Goes back to an earlier turn and draws that untimed, so that the timed step has
            // tiles to change every time.
            tiles.ShowThroughMove(board.Simulation.LastTurnIndex - 2);
            board.Stage.Frame();
            times[i] = Measure.Once(() =>
            {
                tiles.ShowThroughMove(MeldedTileGraphic.ShowAllMoves);
                board.Stage.Frame();
            });
        }
        return times;
    }

    private static double[] CountBonus(PlayedBoard board)
    {
        // Lengths 2 to 6 with two rules each make the ten abilities. They are set before Open, so
        // the board opened next is made with them.
        board.Game.GameData.ExtraRules =
        [
            .. from length in Enumerable.Range(2, 5)
            from rule in (GameRuleData[])
                [
                    new()
                    {
                        WordLengthBonusRule = new() { WordLength = length, Points = 1 },
                    },
                    new()
                    {
                        MultiWordComboRule = new() { NumberOfWords = length, Points = 1 },
                    },
                ]
            select rule,
        ];
        board.Open();
        board.UntilIdle();
        var state = board.Screen.GameboardState!;
        // The bonus is counted for a staged move, so a word has to lie on the board first; the
        // bot's first proposal is one that fits the position.
        state.LayWord(new Bot().FindPossibleMoves(board.Simulation)[0]);
        return [.. Enumerable.Range(0, CarriedFrames).Select(_ => Measure.Once(() => state.GetStagedMoveBonus()))];
    }

    /// <summary>
    /// A single time gets no line for the slowest, which would only repeat the median.
    /// </summary>
    private static void Print(string what, double[] times)
    {
        Measure.PrintMedian($"board: {what}", times);
        if (times.Length > 1)
            Measure.PrintSlowest("board:   the slowest but 1 in 100", times);
    }
}
