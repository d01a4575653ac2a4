using System.Diagnostics;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>What the program does without a window.</summary>
internal static class Offscreen
{
    private static readonly TimeSpan LongestShowing = TimeSpan.FromMinutes(2);

    public static int Picture(CommandLine line) => Show(line, stage => stage.Picture(line.Arguments[1]));

    public static int Describe(CommandLine line) => Show(line, stage => Console.Write(stage.Describe()));

    public static int Play(CommandLine line)
    {
        using var profile = ProfileFolder.TryTake(line)
            ?? throw new HostProblem(
                "The game is open already. To play as somebody else beside it, start it with --profile NAME."
            );
        WarmStart.BeginGame(profile.Path);
        var place = OwnBackend.Place(line);
        using var crashes = CrashReportFolder.Begin(profile, place.App);
        return Play(
            line.Device with
            {
                Locale = line.Locale,
            },
            stage =>
            {
                SampleApp? samples = null;
                GameComponent? game = null;
                new Script(
                    stage,
                    Console.Out,
                    () =>
                    {
                        if (samples is not null)
                            throw new InvalidOperationException("the game starts before anything else is shown");
                        game = GameComponent.Open(place);
                        stage.IsHeld = AheadOfMachine();
                    },
                    address =>
                    {
                        // The game has managers of its own.
                        if (game is null)
                            samples ??= new SampleApp(line.Language, line.SampleFolder);
                        Open(stage, address, samples?.Root ?? game?.Root);
                    }
                ).Run(File.ReadLines(line.Arguments[0]));
                samples?.Dispose();
            },
            profile.Path
        );
    }

    /// <summary>Tells whether more time has passed on the stage than at the back end, which has the machine's clock.</summary>
    private static Func<bool> AheadOfMachine()
    {
        var (begin, first) = (Stopwatch.GetTimestamp(), Clock.RealNow);
        var pause = new ManualResetEventSlim();
        return () =>
        {
            var isAhead = Clock.RealNow - first > Stopwatch.GetElapsedTime(begin).TotalSeconds;
            // The back end may need this core.
            if (isAhead)
                pause.Wait(TimeSpan.FromMilliseconds(2));
            return isAhead;
        };
    }

    private static int Show(CommandLine line, Action<TestStage> look)
    {
        using var stage = new SampleStage(line.Device, line.Language);
        return Try(stage.Stage, () =>
        {
            stage.Show(line.Arguments[0]);
            look(stage.Stage);
        });
    }

    private static void Open(TestStage stage, string address, ModelRoot? root)
    {
        if (SampleIndex.Show(address, root) is not { } showing)
        {
            stage.Show(address);
            return;
        }
        var patience = Stopwatch.StartNew();
        while (!showing.IsCompleted)
        {
            if (patience.Elapsed > LongestShowing)
                throw new InvalidOperationException($"{address} doesn't appear.");
            stage.Frame();
            Thread.Yield();
        }
    }

    private static int Play(Device device, Action<TestStage> play, string? dataFolder = null)
    {
        using var stage = new TestStage(device, dataFolder);
        return Try(stage, () => play(stage));
    }

    private static int Try(TestStage stage, Action play)
    {
        try
        {
            play();
        }
        catch (InvalidOperationException error)
        {
            Console.Error.WriteLine(error.Message);
            stage.TakeErrors();
            return 1;
        }
        // The errors have been printed.
        return stage.TakeErrors().Length == 0 ? 0 : 1;
    }
}
