/*
 * Runs the back end that clients start for themselves as real processes, in a temporary folder
 * that each test case gets anew. Finders made by NewFinder share that folder and start the client
 * program through Launch, which records each process in a list. The tests kill, signal and await
 * processes through that list, and Dispose ends what is left before it deletes the folder.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client;

namespace Lexaloo.Tests;

public sealed class OwnBackendTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly List<Process> _processes = [];

    [Fact]
    public async Task Clients_share_a_back_end_that_comes_back_after_a_kill_but_not_after_a_stop()
    {
        using var ann = NewFinder();
        using var ben = NewFinder();
        // Compared before either has looked for a back end, so the two agree without one having to
        // tell the other.
        Assert.Equal(ann.Address, ben.Address);
        var found = await Task.WhenAll(ann.Find(isFirst: true), ben.Find(isFirst: true));
        Assert.Equal([BackendProblem.None, BackendProblem.None], found);

        // Either finder may have launched one, so all are killed.
        foreach (var process in _processes)
            process.Kill();
        // Without this wait, the next search could still reach a process that is about to die.
        await Ended();
        Assert.Equal(BackendProblem.None, await ben.Find(isFirst: false));

        // The rest needs libc, which Windows doesn't have.
        if (OperatingSystem.IsWindows())
            return;
        // 15 is SIGTERM, which a process can handle and end in order, whereas Kill gives it no
        // chance to. The last in the list is the one launched after the kill.
        _ = Signal(_processes[^1].Id, 15);
        await Ended();
        Assert.Equal(BackendProblem.Stopped, await ann.Find(isFirst: false));
    }

    [Fact]
    public void Its_clock_can_begin_elsewhere_in_a_folder_that_is_new()
    {
        // Only the path is made here; the folder doesn't exist yet when the finder is asked for.
        var data = Path.Combine(_folder, "new");
        using var finder = OwnBackend.Finder(
            CommandLine.Parse(["--data", data, "--backend-time", "2026-12-24T18:00Z"])
        );
        Assert.StartsWith("http://127.0.0.1:", finder.Address.Url, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("log-before.txt")]
    [InlineData("log.txt")]
    public async Task It_runs_without_a_log_where_something_is_in_the_way_of_one(string log)
    {
        var folder = OwnBackend.FolderIn(_folder);
        // A directory that isn't empty can neither be opened as a file nor be removed by a plain
        // delete.
        Directory.CreateDirectory(Path.Combine(folder, log, "full"));
        // With "log-before.txt" blocked, an ordinary log lies beside it. In the other case the
        // directory has that name itself, and writing would throw.
        if (log != "log.txt")
            File.WriteAllText(Path.Combine(folder, "log.txt"), "before");
        using var finder = NewFinder();
        Assert.Equal(BackendProblem.None, await finder.Find(isFirst: true));
    }

    [Fact]
    public void Where_a_server_is_named_the_game_goes_there_and_has_none_of_its_own()
    {
        var line = CommandLine.Parse(["--data", _folder]);
        var place = OwnBackend.Place(line, new AppInfo { ServerAddress = "https://play.example", LinePort = 7 });
        Assert.Equal(("https://play.example/", 7), (place.ServerUrl, place.LinePort));
        // Its e-mails really go out.
        Assert.Equal("", place.App.LettersFolder);
        // Even after it has begun, the folder must stay empty: nothing was stored for a back end
        // here.
        place.Backend.Begin();
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }

    public void Dispose()
    {
        foreach (var process in _processes)
        {
            process.Kill();
            // Kill returns before the process is gone, and until then it could hold or write files
            // in the folder.
            process.WaitForExit();
            process.Dispose();
        }
        Directory.Delete(_folder, recursive: true);
    }

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Signal(int process, int signal);

    private BackendFinder NewFinder() => new(OwnBackend.FolderIn(_folder), Launch, new EndlessPatience());

    private Task Ended() => Task.WhenAll(_processes.Select(process => process.WaitForExitAsync()));

    private Process Launch()
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Client.exe" : "Client");
        var process = Process.Start(OwnBackend.StartOf(program, CommandLine.Parse(["--data", _folder])))!;
        // Two finders may launch at the same moment, and a list doesn't bear two writers.
        lock (_processes)
            _processes.Add(process);
        return process;
    }

    /// <summary>Waits like the system's clock, but never too long.</summary>
    private sealed class EndlessPatience : TimeProvider
    {
        /// <summary>
        /// Time that is measured by timestamps stays zero, so no limit on it is reached on a slow
        /// machine. Timers still run as usual.
        /// </summary>
        public override long GetTimestamp() => 0;
    }
}
