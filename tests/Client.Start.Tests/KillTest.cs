/*
 * Kills the real client at random moments and checks that the next start still gets to the home
 * screen without a login. Four players run side by side in one data folder, each with a profile,
 * script file and random seed of its own. KillAndReturn logs a player in once, then takes turns
 * between a run that is killed and one that must end well; Run starts the process for both.
 */
using System.Diagnostics;

namespace Lexaloo.Tests;

/// <summary>A game that ends in the middle of anything, again and again.</summary>
public sealed class KillTest : IDisposable
{
    private const string Home = """
        start
        until "New game"
        """;

    private const string Play = """
        start
        until "New game"
        run 0.5
        tap "NewGame"
        until "CreateGameScreen/DiscoverCard_02/Play"
        run 0.5
        tap "CreateGameScreen/DiscoverCard_02/Play"
        until "CreateGameDialog/Play"
        run 0.5
        tap "CreateGameDialog/Play"
        until Rack
        run 30
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact(Explicit = true)]
    public async Task The_next_start_reaches_home_after_each_of_200_kills()
    {
        // Four players with 50 kills each make the 200. The seed is the player's number, so the
        // delays are the same in every run of the test.
        var players = Enumerable
            .Range(0, 4)
            .Select(number => KillAndReturn($"player{number}", kills: 50, new Random(number)));
        await Task.WhenAll(players);
    }

    private async Task KillAndReturn(string player, int kills, Random chance)
    {
        // The only login. The later scripts never tap the guest button, so they get to "New game"
        // only if the login has outlived the kill.
        Assert.Equal(
            0,
            await Run(
                player,
                "start\nuntil \"Play as a guest\"\nrun 1\ntap text \"Play as a guest\"\nuntil \"New game\""
            )
        );
        for (var i = 0; i < kills; i++)
        {
            // Kills after 200 to 4999 ms, anywhere from the start to the board. The exit code is
            // dropped, as a killed process has no good one.
            await Run(player, Play, killAfter: TimeSpan.FromMilliseconds(chance.Next(200, 5000)));
            // Whoever is asked to log in again has lost his games.
            Assert.Equal(0, await Run(player, Home));
        }
    }

    /// <returns>The exit code; 0 when the script came to its end.</returns>
    private async Task<int> Run(string player, string script, TimeSpan? killAfter = null)
    {
        // Overwritten at each run, which is fine as the runs of one player follow each other.
        var file = Path.Combine(_folder, $"{player}.txt");
        await File.WriteAllTextAsync(file, script);
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Client.exe" : "Client");
        using var process = Process.Start(
            new ProcessStartInfo(
                program,
                ["--script", file, "--profile", player, "--data", _folder, "--language", "en"]
            )
            {
                RedirectStandardError = true,
            }
        )!;
        var errors = process.StandardError.ReadToEndAsync();
        // False means the time ran out with the game still running; one that has ended by itself
        // isn't killed.
        if (killAfter is { } time && !process.WaitForExit(time))
            process.Kill();
        await process.WaitForExitAsync();
        // Only a run that nobody meant to kill fails here, with what it wrote to its error stream.
        if (process.ExitCode != 0 && killAfter is null)
            Assert.Fail(await errors);
        return process.ExitCode;
    }
}
