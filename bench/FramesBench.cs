using Lexaloo.Client;
using Lexaloo.Tests;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>
/// Which frames take so long that something jerks. Somebody goes the most common ways through the whole game twice, on a phone
/// and in a large window; what only the first time takes is left out.
/// </summary>
internal static class FramesBench
{
    private const int Named = 12;

    private static readonly Device[] Screens =
    [
        new("phone", 450, 860, 160),
        new("1920x1080, density 2", 1920, 1080, 320) { HasMouse = true, IsWindow = true },
    ];

    /// <param name="words">"long" for all ways, which take some minutes.</param>
    public static void Run(string[] words)
    {
        // Garbage is collected as in the game.
        WarmStart.BeginGame(Directory.CreateTempSubdirectory().FullName);
        foreach (var screen in Screens)
        {
            using var game = new TestGame(time: Tour.Day) { Device = screen };
            game.Open();
            using var frames = new TimedFrames(game.Stage);
            var tour = new Tour(game, frames);
            tour.Begin();
            for (var round = 0; round < Measure.Times(2); round++)
            {
                frames.All.Clear();
                tour.Go(isLong: words.Contains("long"));
            }
            Print(screen.Name, frames);
        }
    }

    private static void Print(string screen, TimedFrames frames)
    {
        foreach (var limit in (double[])[16, 33])
        {
            var slow = frames.All.Count(frame => frame.Nanoseconds > limit * 1e6);
            Console.WriteLine($"{$"frames: {screen}, over {limit} ms of {frames.All.Count}", -60} {slow, 12}");
        }
        foreach (
            var (doing, time, bytes) in frames.All.OrderByDescending(static frame => frame.Nanoseconds).Take(Named)
        )
            Measure.Print($"frames: {screen}, {doing}", time, bytes);
    }
}
