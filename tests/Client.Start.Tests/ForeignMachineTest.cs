/*
 * Starts the built client as a process of its own, with the environment variables of each case,
 * and lets it play a script from the first screen to the list of games. A case passes when the
 * process exits with 0 and its output holds the expected text. The script and the game's data
 * share one temporary folder, which goes after each case.
 */
using System.Diagnostics;

namespace Lexaloo.Tests;

/// <summary>The real program, started with what the environments of people's machines say.</summary>
public sealed class ForeignMachineTest : IDisposable
{
    private const string ToTheGames = """
        start
        until Guest
        run 1
        tap Guest
        until NewGame
        describe
        """;

    /// <summary>
    /// Taken out of the inherited environment before a case sets its own, so that the locale of
    /// whoever runs the tests doesn't choose the game's language.
    /// </summary>
    private static readonly string[] LanguageVariables = ["LC_ALL", "LC_MESSAGES", "LANGUAGE"];

    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;

    public void Dispose() => TestApp.DeleteFolder(_folder);

    [Theory]
    [InlineData("http_proxy=http://127.0.0.1:9 https_proxy=http://127.0.0.1:9 all_proxy=http://127.0.0.1:9")]
    [InlineData("HTTP_PROXY=http://127.0.0.1:9 HTTPS_PROXY=http://127.0.0.1:9 NO_PROXY=example.org")]
    [InlineData("ALL_PROXY=socks5://127.0.0.1:9 DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 HOME=")]
    [InlineData("LC_ALL=de_DE.UTF-8 LANG=C.UTF-8", "Neues Spiel")]
    public async Task A_guest_finds_his_games(string variables, string shown = "")
    {
        Assert.SkipUnless(shown == "" || OperatingSystem.IsLinux(), "Elsewhere variables don't say the language.");
        var script = Path.Combine(_folder, "script");
        await File.WriteAllTextAsync(script, ToTheGames);
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Client.exe" : "Client");
        var start = new ProcessStartInfo(program, ["--script", script, "--data", _folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        foreach (var name in LanguageVariables)
            start.Environment.Remove(name);
        // "HOME=" splits into "HOME" and an empty text, which becomes null, so the variable is
        // unset and not empty. A value can hold neither a space nor another "=".
        foreach (var pair in variables.Split(' ').Select(static text => text.Split('=')))
            start.Environment[pair[0]] = pair[1] == "" ? null : pair[1];
        using var game = Process.Start(start)!;
        // Reading starts before the wait for the output, else a full error pipe would block the
        // game and both would wait forever.
        var errors = game.StandardError.ReadToEndAsync();
        var description = await game.StandardOutput.ReadToEndAsync();
        await game.WaitForExitAsync();
        Assert.True(game.ExitCode == 0, await errors);
        // Without an expected text this holds for any output, and only the exit code counts.
        Assert.Contains(shown, description);
    }
}
