using Lexaloo.Tests;

namespace Lexaloo.Bench;

/// <summary>
/// Writes down which generic methods a start uses: the game's, and its back end's. Many are only made at run time, where the
/// compiler that works ahead can't see them; it reads these files when the game is published.
/// </summary>
internal static class MethodsOfStart
{
    public const string Folder = "LEXALOO_METHODS";

    private static readonly string Kept = Path.Combine(Repository.Root, "src", "Client", "CalledMethods");

    public static void Run()
    {
        var data = Directory.CreateTempSubdirectory("lexaloo-").FullName;
        var folder = Measure.IsTrial ? data : Kept;
        string[] files = [Path.Combine(folder, "game.mibc"), Path.Combine(folder, "backend.mibc")];
        foreach (var file in files)
            File.Delete(file);
        StartBench.Play(StartBench.FirstStart, data);
        YearsBench.WaitForBackend(data);
        StartBench.Play(
            StartBench.LaterStart,
            data,
            new() { ["DOTNET_STARTUP_HOOKS"] = typeof(MethodsOfStart).Assembly.Location, [Folder] = folder }
        );
        // The back end ends some seconds after the game.
        using var pause = new ManualResetEventSlim();
        while (!files.All(File.Exists))
            pause.Wait(TimeSpan.FromMilliseconds(50));
        Directory.Delete(data, recursive: true);
    }
}
