/*
 * Opens and closes the same dialog many times, timing each opening and comparing objects, cameras
 * and memory before and after. ShowAll runs twice: the first pass fills caches and compiles code,
 * so that the second, between the two counts, shows only what keeps growing. Dialogs change state
 * only while Frame advances the clock.
 */
using System.Diagnostics;
using Lexaloo.Board;
using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>How fast a dialog opens, and what a thousand of them leave behind.</summary>
internal static class DialogsBench
{
    private static readonly int Shows = Measure.Times(1000);

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(new Device("Bench", 1080, 1920, 460)));
        using var app = new SampleApp();
        var dialogs = app.Root.DialogManager;
        // Whoever opens a dialog often keeps its template.
        Content.Load<SceneObject>(dialogs.GetDialogProtoData<NuxBonusTileViewModel>()!.PrefabPath!).WaitInPlace();
        Frame();

        // ShowAll sets this to the number of objects in the last dialog, for the name of the
        // result.
        var size = 0;
        ShowAll();
        var (objects, cameras) = (stage.Roots.Sum(CountOf), Camera.All.Count);
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        var times = ShowAll();
        Measure.Print(
            $"dialogs: {Shows} shown, leaving {stage.Roots.Sum(CountOf) - objects} objects, {Camera.All.Count - cameras} cameras",
            times.Sum(),
            GC.GetTotalMemory(forceFullCollection: true) - memory
        );
        Measure.PrintMedian($"dialogs: one of {size} objects opens", times);

        double[] ShowAll()
        {
            var times = new double[Shows];
            for (var i = 0; i < Shows; i++)
            {
                var start = Stopwatch.GetTimestamp();
                var dialog = dialogs.SpawnDialogWithData<NuxBonusTileViewModel>()!;
                // Taken before the objects are counted and before any frame runs, so it covers
                // only the spawning.
                times[i] = Stopwatch.GetElapsedTime(start).TotalNanoseconds;
                size = CountOf(dialog.Dialog!);
                // Each dialog becomes active and then closes fully before the next, so two never
                // overlap.
                while (dialog.DialogState != DialogLifecycle.Active)
                    Frame();
                dialog.Close();
                while (!dialog.IsClosed)
                    Frame();
            }
            return times;
        }

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }
    }

    /// <summary>
    /// Counts the object itself and all below it: one with three childless children gives 4.
    /// </summary>
    private static int CountOf(SceneObject item) => 1 + item.Children.Sum(CountOf);
}
