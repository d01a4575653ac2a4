using System.Numerics;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The game as players have it.</summary>
internal static class GameWindow
{
    private const int MostRings = 3;

    /// <param name="endWhenShown">Says when the first frame is on the screen, and ends.</param>
    public static void Run(CommandLine line, bool endWhenShown = false)
    {
        var clock = new StopwatchSource();
        TimeUtil.Clock = clock;
        var opened = new TaskCompletionSource<Stage>();
        if (Prepare(line, link => _ = Return(opened.Task, link)) is not var (profile, doorbell, place))
            return;
        using var taken = profile;
        using var answered = doorbell;
        WarmStart.BeginGame(profile.Path);
        using var crashes = CrashReportFolder.Begin(profile, place.App);
        // To look through all classes takes as long as to open the window.
        Aside.Run(static () => RecordTypes.All).DoNotAwait(Log<AppWindow>.Instance);
        var memory = new WindowMemory(profile.Path);
        using var window = new AppWindow("Lexaloo", 450, 860, memory.Find()) { NoticeIcon = ProgramIcon.File };
        using var stage = new Stage(
            clock,
            new Host(window.Device with { IsWindow = true, Locale = line.Locale }, profile.Path)
        );
        window.Show(stage, static size => new Area(Vector2.Zero, size));
        if (OperatingSystem.IsLinux())
            ProgramIcon.Load().WhenDone(icon => window.Icon = icon.Result!);
        GameComponent.Open(place);
        opened.SetResult(stage);
        // Who starts the game again while this one ends gets a new one.
        window.Closing += doorbell.Dispose;
        window.Closing += () => memory.Keep(window.Place);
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

    /// <summary>The player has started the game once more, perhaps before this one had its window.</summary>
    private static async Task Return(Task<Stage> opened, string link)
    {
        var stage = await opened;
        stage.Post(() =>
        {
            Host.BringForward();
            if (link.Length > 0)
                stage.OpenLink(link);
        });
    }

    /// <param name="open">Takes the link of a second start.</param>
    /// <returns>None when the game is open already, or can't begin.</returns>
    private static (ProfileFolder Profile, Doorbell Doorbell, GamePlace Place)? Prepare(
        CommandLine line,
        Action<string> open
    )
    {
        while (true)
        {
            ProfileFolder? profile = null;
            Doorbell? doorbell = null;
            try
            {
                profile = TakeProfile(line);
                if (profile is null)
                    return null;
                // The back end may take seconds, in which an impatient player starts the game again.
                doorbell = new Doorbell(profile.Path, open);
                return (profile, doorbell, OwnBackend.Place(line));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                doorbell?.Dispose();
                profile?.Dispose();
                if (!StartTrouble.Show(line, e))
                    return null;
            }
        }
    }

    /// <returns>None when the game that has it has come to the front.</returns>
    internal static ProfileFolder? TakeProfile(CommandLine line)
    {
        for (var rings = 0; ; rings++)
        {
            if (ProfileFolder.TryTake(line) is { } profile)
                return profile;
            if (rings == MostRings)
                throw new HostProblem(StartWords.Find(line.Locale, LocStartup.Key("GameIsOpen")));
            // A game that the player has just closed doesn't answer, and lets go of the profile soon.
            if (Doorbell.Ring(ProfileFolder.PathOf(line), line.Link ?? "").GetAwaiter().GetResult())
                return null;
        }
    }
}
