using System.Globalization;
using Lexaloo.Client;
using Lexaloo.Client.Gallery;
using Lightbox;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

try
{
    var line = CommandLine.Parse(args);
    switch (line.Command)
    {
        case "--gallery":
            GalleryWindow.Run(line.Device);
            return 0;
        case "--picture":
            return Offscreen.Picture(line.Device, line.Arguments[0], line.Arguments[1]);
        case "--describe":
            return Offscreen.Describe(line.Device, line.Arguments[0]);
        case "--script":
            return Offscreen.Play(line.Device, line.Arguments[0]);
        case "--check":
            return TemplateChecker.Report(ContentFolders.All, Console.Out);
        case "--schema":
            Console.WriteLine(TemplateSchema.Make());
            return 0;
        default:
            Console.WriteLine(CommandLine.Usage);
            return 0;
    }
}
catch (Exception error) when (error is FormatException or IOException)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
catch (Exception error) when (HostProblem.From(error) is { } problem)
{
    Console.Error.WriteLine(problem.Message);
    return 3;
}
