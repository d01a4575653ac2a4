using System.Globalization;
using Brisko.Core.EngineUtil;
using Lexaloo.Backend;
using Lexaloo.Client;
using Lexaloo.Client.Gallery;
using Lightbox;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
EngineTypes.Register();
HostLog.Written += PrintProblem;

try
{
    var line = CommandLine.Parse(args);
    // It draws nothing, and starts sooner without.
    if (line.Command == "--backend")
        return (int)
            BackendProcess.Run(
                OwnBackend.FolderIn(line.DataFolder),
                BackendContent.In(ContentFolders.All),
                line.BackendTime
            );
    if (ContentFolders.All.Count == 0 && line.Command != "--help")
        throw new HostProblem($"The game's content is missing: {AppContext.BaseDirectory} needs assets and content.");
    DrawingSupport.Prepare();
    switch (line.Command)
    {
        case "--gallery":
            GalleryWindow.Run(line.Device, line.SampleFolder, line.UseGl);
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
catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
{
    new HostProblem(error.Message).Show();
    return 2;
}
catch (Exception error) when (HostProblem.From(error) is { } problem)
{
    problem.Show();
    return 3;
}

static void PrintProblem(LogEntry entry)
{
    if (entry.Kind != LogKind.Log)
        Console.Error.WriteLine(entry.Kind == LogKind.Exception ? $"{entry}\n{entry.StackTrace}" : $"{entry}");
}
