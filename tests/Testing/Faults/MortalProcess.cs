using System.Diagnostics;
using System.Globalization;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>The back end as players have it: a process of its own. The client must have been built.</summary>
public sealed class MortalProcess : IMortalBackend
{
    private readonly string _data = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly TimeProvider _clock;
    private readonly BackendFinder _finder;
    private readonly List<Process> _processes = [];

    public MortalProcess(TimeProvider clock)
    {
        _clock = clock;
        _finder = new BackendFinder(Folder, Launch, TimeProvider.System);
        Start();
    }

    public string Address => _finder.Address.Url;

    private string Folder => Path.Combine(_data, "backend");

    /// <summary>In this process meanwhile.</summary>
    public void Do(Action<Call> work)
    {
        End();
        var options = new BackendOptions
        {
            Folder = Folder,
            Content = TestContent.Backend,
            Clock = _clock,
        };
        using (var backend = LocalBackend.Start(options))
            backend.Do(work);
        Start();
    }

    public void Kill()
    {
        End();
        Start();
    }

    public void Dispose()
    {
        End();
        _finder.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    private void End()
    {
        foreach (var process in _processes)
        {
            process.Kill();
            process.WaitForExit();
        }
        _processes.Clear();
    }

    /// <summary>It answers then. On a busy machine another one may be started in vain meanwhile.</summary>
    private void Start()
    {
        while (Task.Run(() => _finder.Find(isFirst: true)).GetAwaiter().GetResult() != BackendProblem.None) { }
    }

    private Process Launch()
    {
        var program = Path.Combine(Repository.Root, "artifacts/bin/Client/debug/Client");
        var time = _clock.GetUtcNow().ToString("O", CultureInfo.InvariantCulture);
        string[] arguments = ["--backend", "--data", _data, "--backend-time", time];
        var process = Process.Start(
            new ProcessStartInfo(OperatingSystem.IsWindows() ? program + ".exe" : program, arguments)
            {
                Environment =
                {
                    [BackendProcess.ClientVariable] = Environment.ProcessId.ToString(CultureInfo.InvariantCulture),
                },
            }
        )!;
        _processes.Add(process);
        return process;
    }
}
