using System.Diagnostics;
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
        string[] lists = ["game.mibc", "backend.mibc"];
        StartBench.Play(StartBench.FirstStart, data);
        YearsBench.WaitForBackend(data);
        StartBench.Play(
            StartBench.LaterStart,
            data,
            new() { ["DOTNET_STARTUP_HOOKS"] = typeof(MethodsOfStart).Assembly.Location, [Folder] = data }
        );
        // The back end ends some seconds after the game.
        using var pause = new ManualResetEventSlim();
        var began = Stopwatch.GetTimestamp();
        while (!lists.All(list => File.Exists(Path.Combine(data, list))))
        {
            if (Stopwatch.GetElapsedTime(began) > TimeSpan.FromMinutes(1))
                throw new InvalidOperationException("The game or its back end hasn't written down its methods.");
            pause.Wait(TimeSpan.FromMilliseconds(50));
        }
        foreach (var list in Measure.IsTrial ? [] : lists)
            File.Copy(Path.Combine(data, list), Path.Combine(Kept, list), overwrite: true);
        Directory.Delete(data, recursive: true);
    }
}
