using Brisko.Core.EngineUtil;
using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Opens the game, or does what it was started for instead.</summary>
internal static class Commands
{
    /// <returns>The exit code.</returns>
    public static int Run(CommandLine line)
    {
        EngineTypes.Register();
        HostLog.Written += PrintProblem;
        if (ContentFolders.All.Count == 0 && line.Command != "--help")
            throw new HostProblem(
                $"The game's content is missing: {AppContext.BaseDirectory} needs assets and content.",
                HostLack.Content
            );
        DrawingSupport.Prepare();
        TypeIndex.Prepare();
        switch (line.Command)
        {
            case "--gallery":
                GalleryWindow.Run(line.Device, line.SampleFolder);
                return 0;
            case "--first-frame":
                GameWindow.Run(line, endWhenShown: true);
                return 0;
            case "--picture":
                return Offscreen.Picture(line);
            case "--describe":
                return Offscreen.Describe(line);
            case "--samples":
                return new SampleTour(line, Console.Out).Run();
            case "--script":
                return Offscreen.Play(line);
            case "--check":
                return ContentCheck.Run(Console.Out);
            case "--pack":
                return ContentCheck.Run(Console.Out, line.Arguments[0]);
            case "--icon":
                return ProgramIcon.Write(line.Arguments[0]);
            case "--schema":
                Console.WriteLine(TemplateSchema.Make());
                return 0;
            case "--help":
                Console.WriteLine(CommandLine.Usage);
                return 0;
            default:
                GameWindow.Run(line);
                return 0;
        }
    }

    private static void PrintProblem(LogEntry entry)
    {
        // What the game's log hears of the engine comes again from there, and what it only notes where somebody asks for it.
        var isFromKit = LogCallbackForwarder.IsFromKit(entry);
        if (EngineReports.AreOn ? !isFromKit : entry.Kind == LogKind.Log)
            return;
        if (entry.Kind != LogKind.Exception)
            Console.Error.WriteLine($"{entry}");
        // The kit's mark stands before the stack, which says itself what was thrown.
        else if (isFromKit)
            Console.Error.WriteLine(entry.StackTrace[(entry.StackTrace.IndexOf('\n') + 1)..]);
        else
            Console.Error.WriteLine($"{entry}\n{entry.StackTrace}");
    }
}
