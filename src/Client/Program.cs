using System.Globalization;
using Lexaloo.Client;
using Lightbox;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// Who starts the game by a click has no console to read in.
string? box = "Lexaloo";
try
{
    HostConsole.Attach();
    var line = CommandLine.Parse(args);
    if (line.Command != "")
        box = null;
    // It starts sooner, and stays smaller, without what draws and plays.
    return line.Command == "--backend" ? OwnBackend.Run(line) : Commands.Run(line);
}
catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
{
    new HostProblem(error.Message).Show(box);
    return 2;
}
catch (Exception error) when (HostProblem.From(error) is { } problem)
{
    problem.Show(box);
    return 3;
}
