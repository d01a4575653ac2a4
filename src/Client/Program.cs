using Brisko.Core.Platform;
using Lexaloo.Client;
using Lightbox;

CommandLine? line = null;
try
{
    HostConsole.Attach();
    var lack = RuntimeLibraries.FindLack();
    ProgramStart.Prepare();
    line = CommandLine.Parse(args);
    if (lack is not null)
        throw lack;
    // The back end starts sooner, and stays smaller, without what draws and plays.
    return line.Command == "--backend" ? OwnBackend.Run(line) : Commands.Run(line);
}
catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
{
    Tell(error);
    return 2;
}
catch (Exception error) when (HostProblem.From(error) is { } problem)
{
    Tell(problem);
    return 3;
}
catch (Exception error) when (TellOfCrash(error))
{
    throw;
}

// The error goes on as if nobody had caught it, and is reported as a crash.
bool TellOfCrash(Exception error)
{
    Tell(error);
    return false;
}

void Tell(Exception error)
{
    Console.Error.WriteLine(error.Message);
    // Who starts the game by a click has no console to read in.
    if (line is null && error is FormatException)
        HostProblem.ShowBox("Lexaloo", StartWords.ExplainOptions(DeviceLocale.Find(), args));
    else if (line is not { Command.Length: > 0 })
        HostProblem.ShowBox("Lexaloo", StartWords.Explain(line?.Locale ?? DeviceLocale.Find(), error));
}
