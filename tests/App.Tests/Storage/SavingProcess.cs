using System.Diagnostics;
using System.Runtime.CompilerServices;
using Lexaloo.App;

namespace Lexaloo.Tests;

/// <summary>A process of its own, which stores number after number and says each one that is safe, until it is killed.</summary>
internal static class SavingProcess
{
    private const string Variable = "LEXALOO_TESTS_SAVE_INTO";

    public static readonly string[] Keys = ["EconomyManager", "MovesManager", "StickersManager"];

    /// <returns>The last number that was safe.</returns>
    public static int KillAfter(int saves, string folder)
    {
        // Where dotnet runs the tests, it has to be told which.
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Environment.GetCommandLineArgs()[0]])
        {
            RedirectStandardOutput = true,
        };
        start.Environment[Variable] = folder;
        using var process = Process.Start(start)!;
        var safe = 0;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            safe = int.Parse(line);
            if (--saves == 0)
                process.Kill();
        }
        process.WaitForExit();
        return safe;
    }

    // Tests don't begin in such a process.
    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(Variable) is not { } folder)
            return;
        var files = new ModelFiles(folder);
        var texts = files.ReadAll().GetAwaiter().GetResult();
        for (var number = int.Parse(texts.GetValueOrDefault(Keys[0], "0")) + 1; ; number++)
        {
            files.Write(Keys.ToDictionary(key => key, string? (_) => number.ToString())).GetAwaiter().GetResult();
            Console.WriteLine(number);
        }
    }
}
