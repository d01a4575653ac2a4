/*
 * Measures the mystery box dialog of the sample app on a clock moved by hand: the time to its
 * first page, the time of the frames until it is done, and the managed memory that many shows
 * leave behind. Run sets up the stage and the app and waits until the rewards manager is ready.
 * Its local functions share them: Play shows one box and presses on through it, and time passes
 * only in Frame. Drawing is on for the timings and off for the memory count.
 */
using System.Diagnostics;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>A box opens at 1080 x 1920, a thousand times.</summary>
internal static class PrizesBench
{
    private static readonly int Drawn = Measure.Times(8);
    private static readonly int Shows = Measure.Times(1000);
    private const float FrameSeconds = 1 / 60f;

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var screen = new DrawnScreen(stage);
        var root = ModelRoot.Instance!;
        while (!root.RewardsUIManager.IsInitialized.Value)
            Frame();

        var isDrawing = true;
        stage.Drawing += () =>
        {
            if (isDrawing)
                screen.Draw();
        };
        // One show goes unmeasured, its times dropped with their lists, so that the cost of first
        // use stays out of the medians.
        Play([], []);
        List<double> openings = [];
        List<double> frames = [];
        for (var i = 0; i < Drawn; i++)
            Play(openings, frames);
        Print("from the call to the first page", openings);
        Print("a frame while boxes open and confetti falls", frames);

        isDrawing = false;
        // These shows come before the first reading, so that what is allocated once and then kept
        // doesn't count as left behind.
        for (var i = 0; i < Shows / 10; i++)
            Play([], []);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        for (var i = 0; i < Shows; i++)
            Play([], []);
        Measure.Print(
            $"prizes: what {Shows} shows leave behind",
            0,
            GC.GetTotalMemory(forceFullCollection: true) - before
        );

        void Play(List<double> openings, List<double> frames)
        {
            var rewards = new MysteryBoxRewardsData();
            rewards.NormalRewards.Add(new("mystery_box_coin") { GrantedCount = 50 });
            rewards.SpecialRewards.Add(
                new MysteryBoxTimedPowerupReward("tile_swap_plus_timed_powerup") { GrantedCount = 60 }
            );
            var start = Stopwatch.GetTimestamp();
            var show = root.RewardsUIManager.ShowClaimRewards(
                ["mystery_box_gold_04"],
                Task.FromResult<MysteryBoxRewardsData?>(rewards)
            );
            RewardsDialogViewModel? dialog = null;
            // The dialog is looked up again after each frame, and it counts as open only once it
            // has a CurrentConfig.
            while (dialog?.CurrentConfig is null)
            {
                Frame();
                dialog = root.DialogManager.DialogStack.GetDialog<RewardsDialogViewModel>();
            }
            openings.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            while (!show.IsCompleted)
            {
                frames.Add(Frame());
                if (dialog is { ShowNext: true } or { ShowOk: true })
                    dialog.GoToNext();
            }
        }

        double Frame()
        {
            clock.Advance(FrameSeconds);
            var start = Stopwatch.GetTimestamp();
            stage.RunFrame();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }

    private static void Print(string name, List<double> times)
    {
        // Sorts the caller's list in place and needs at least one time. With 8 times the indices
        // are 4 and 7, so the second figure is then the slowest of them.
        times.Sort();
        Console.WriteLine(
            $"prizes: {name}: median {times[times.Count / 2]:0.0} ms, 99 of 100 below {times[times.Count * 99 / 100]:0.0} ms"
        );
    }
}
