/*
 * Measures scrolling through a long list, and making single rows, on a stage with a manual clock.
 * Run loads the gallery's list, lets it settle for 60 frames and passes it to MeasureFlings, which
 * HomeBench uses too for its own list. MeasureFlings knows nothing of the stage: the caller gives
 * it a function that runs one frame, with or without drawing.
 */
using System.Diagnostics;
using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>The gallery's thousand games at 1080 x 1920: flings without and with drawing, and single rows.</summary>
internal static class ListBench
{
    private static readonly int Frames = Measure.Times(3000);

    public static void Run()
    {
        // Templates find their components in the assemblies that are loaded.
        GC.KeepAlive(typeof(SampleGamesViewModel));
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var drawn = new DrawnScreen(stage);
        var screen = DesignScreen.Show(Content.Load<SceneObject>("gallery/ThousandGames").WaitInPlace()!);
        var list = screen.Find("List")!.Get<LiteScrollRect>()!;

        void Frame(bool draws)
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            if (draws)
                drawn.Draw();
        }
        for (var i = 0; i < 60; i++)
            Frame(draws: true);
        MeasureFlings("lists", list, Frame);
        // The template is loaded once, so a case covers only the copy, its binding and its end.
        var row = Content.Load<SceneObject>("gallery/GameOfMany").WaitInPlace()!;
        Measure.Case("lists: a row made, bound and destroyed", () =>
        {
            var cell = row.Clone(screen);
            cell.Get<SampleGameViewModel>()!.Initialize(7, null);
            cell.Destroy();
        });
    }

    /// <param name="runFrame">Runs a frame, and draws it if it is told so.</param>
    public static void MeasureFlings(string group, LiteScrollRect list, Action<bool> runFrame)
    {
        // The same fling without and then with drawing, so the difference is what drawing costs.
        foreach (var draws in new[] { false, true })
        {
            // The result of this first fling is dropped: it takes the cost of first use out of the
            // one that counts.
            Fling(draws);
            var (times, bytes) = Fling(draws);
            var name = draws ? $"{group}: a fling's frame with drawing" : $"{group}: a fling's frame";
            Measure.Print($"{name}, median", times[Frames / 2], bytes);
            // Of 3,000 sorted times this is the one at index 2,970. In a trial with one frame both
            // indices are 0.
            Measure.Print($"{name}, the slowest but 1 in 100", times[Frames * 99 / 100], 0);
        }

        (double[] Times, double Bytes) Fling(bool draws)
        {
            list.MoveTo(0);
            var times = new double[Frames];
            // Counts what this thread allocates, not others. It is read after the array of times
            // is made, so that isn't counted.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                // As fast as a strong flick, through some 200 games and again.
                list.MoveTo((list.Offset + 20) % 16_000);
                runFrame(draws);
                times[i] = Stopwatch.GetElapsedTime(start).TotalNanoseconds;
            }
            var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
            Array.Sort(times);
            return (times, bytes);
        }
    }
}
