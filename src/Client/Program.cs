using System.Globalization;
using Lexaloo.Client;
using Lightbox;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

try
{
    var line = CommandLine.Parse(args);
    // It starts sooner, and stays smaller, without what draws and plays.
    return line.Command == "--backend" ? OwnBackend.Run(line) : Commands.Run(line);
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
