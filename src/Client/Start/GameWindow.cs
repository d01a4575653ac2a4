using System.Numerics;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The game as players have it.</summary>
internal static class GameWindow
{
    /// <param name="endWhenShown">Says when the first frame is on the screen, and ends.</param>
    public static void Run(CommandLine line, bool endWhenShown = false)
    {
        using var profile = new ProfileFolder(line.DataFolder, line.Profile);
        var place = OwnBackend.Place(line);
        using var crashes = CrashReportFolder.Begin(profile, place.App);
        using var window = new AppWindow("Lexaloo", 450, 860, line.UseGl);
        using var stage = new Stage(
            new StopwatchSource(),
            new Host(window.Device with { IsWindow = true, Locale = line.Locale }, profile.Path)
        );
        window.Show(stage, static size => new Area(Vector2.Zero, size));
        GameComponent.Open(place);
        if (endWhenShown)
        {
            window.Appeared += () =>
            {
                Console.WriteLine("shown");
                window.Close();
            };
        }
        window.Run();
    }
}
