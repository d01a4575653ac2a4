using System.Numerics;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The game as players have it.</summary>
internal static class GameWindow
{
    /// <param name="endWhenShown">Says when the first frame is on the screen, and ends.</param>
    public static void Run(CommandLine line, bool endWhenShown = false)
    {
        if (Prepare(line) is not var (profile, place))
            return;
        using var taken = profile;
        WarmStart.Begin(profile.Path);
        using var crashes = CrashReportFolder.Begin(profile, place.App);
        using var window = new AppWindow("Lexaloo", 450, 860, line.UseGl) { NoticeIcon = ProgramIcon.File };
        using var stage = new Stage(
            new StopwatchSource(),
            new Host(window.Device with { IsWindow = true, Locale = line.Locale }, profile.Path)
        );
        window.Show(stage, static size => new Area(Vector2.Zero, size));
        if (OperatingSystem.IsLinux())
            window.Icon = ProgramIcon.Picture;
        GameComponent.Open(place);
        using var doorbell = new Doorbell(profile.Path, link => stage.Post(() => Return(stage, link)));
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

    /// <summary>The player has started the game once more.</summary>
    private static void Return(Stage stage, string link)
    {
        Host.BringForward();
        if (link.Length > 0)
            stage.OpenLink(link);
    }

    /// <returns>None when the game is open already, or can't begin.</returns>
    private static (ProfileFolder Profile, GamePlace Place)? Prepare(CommandLine line)
    {
        while (true)
        {
            ProfileFolder? profile = null;
            try
            {
                profile = ProfileFolder.TryTake(line);
                if (profile is not null)
                    return (profile, OwnBackend.Place(line));
                if (!Doorbell.Ring(ProfileFolder.PathOf(line), line.Link ?? "").GetAwaiter().GetResult())
                    throw new HostProblem(StartWords.Find(line.Locale, LocStartup.Key("GameIsOpen")));
                return null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                profile?.Dispose();
                if (!StartTrouble.Show(line, e))
                    return null;
            }
        }
    }
}
