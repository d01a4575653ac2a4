/*
 * Times frames in which a tile circles over the board while another thread keeps searching for the
 * opponent's move. Run plays eight turns with the search on this thread, then sets isMeasured and
 * makes one more move, which leaves the search running in the background. CarryTile moves the
 * pointer and times each frame, drawing included, as the renderer hangs on the stage's Drawing
 * event. Only then is the search told to end.
 */
using System.Diagnostics;
using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Tests.FirstTable;
using Lightbox;
using SkiaSharp;

namespace Lexaloo.Bench;

/// <summary>
/// The frames of a game at 1080 x 1920 in which the player carries a tile over the board while the opponent searches on
/// another thread.
/// </summary>
internal static class TableBench
{
    private const int Width = 1080;
    private const int Height = 1920;
    private const int TurnsBefore = 8;
    private const int Frames = 5000;

    public static void Run()
    {
        using var end = new CancellationTokenSource();
        var isMeasured = false;
        // Before the measurement the search is over when this returns; afterwards it repeats on
        // the thread pool until end is cancelled.
        Task<MoveData> Think(Func<MoveData> search) =>
            isMeasured ? Task.Run(() => Repeat(search, end.Token)) : Task.FromResult(search());

        using var table = new PlayedTable(
            "TRANSIE",
            GameType.Classic,
            device: new Device("Bench", Width, Height, 460),
            think: Think
        );
        var stage = table.Stage.Stage;
        using var pixels = new SKBitmap(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        using var renderer = new Renderer(stage);
        stage.Drawing += () => renderer.Draw(canvas, default, Width, Height);
        for (var turn = 0; turn < TurnsBefore; turn++)
        {
            table.PlayBestMove();
            table.AwaitOpponent();
        }
        // Has to come before the move, since the search that answers it looks at this flag when it
        // begins.
        isMeasured = true;
        table.PlayBestMove();
        table.Settle();

        var times = CarryTile(table);
        end.Cancel();
        // Once sorted, 5000 times have their median at index 2500, and 49 slower ones follow index
        // 4950.
        Array.Sort(times);
        Measure.Print("table: a frame with a tile in the hand, median", times[Frames / 2], 0);
        Measure.Print("table: the slowest frame but 1 in 100", times[Frames * 99 / 100], 0);
        Measure.Print("table: the slowest frame of all", times[^1], 0);
    }

    private static double[] CarryTile(PlayedTable table)
    {
        var pointers = table.Stage.Stage.Pointers;
        var tile = table.Stage.Find("MovingTiles").Children[0];
        var board = table.Stage.Find("Board");
        var (from, middle) = (tile.Place.Position, board.Place.Position);
        pointers.Add(new(PointerAction.Press, new(from.X, from.Y)));
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var (sin, cos) = MathF.SinCos(i / 40f);
            // A circle with a radius of 400 around the middle of the board. One round takes 2π ×
            // 40, about 251 frames, so 5000 frames make nearly 20.
            pointers.Add(new(PointerAction.Move, new Vector2(middle.X, middle.Y) + new Vector2(cos, sin) * 400));
            var start = Stopwatch.GetTimestamp();
            table.Stage.Frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalNanoseconds;
        }
        return times;
    }

    private static MoveData Repeat(Func<MoveData> search, CancellationToken end)
    {
        // The end is looked at only between searches, so a search is never cut short and there is
        // always a move to return.
        while (true)
        {
            var move = search();
            if (end.IsCancellationRequested)
                return move;
        }
    }
}
