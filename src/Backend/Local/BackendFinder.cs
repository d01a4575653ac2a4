using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// How a client comes to the back end of its folder. Where it will be is known at once; whether it is there is asked
/// until the answer proves that it is the right one.
/// </summary>
/// <param name="launch">
/// Starts the process of the back end. The finder looks later what has become of it, so nobody disposes of it.
/// </param>
public sealed class BackendFinder(string folder, Func<Process?> launch, TimeProvider time) : IDisposable
{
    private const string HealthPath = "_local/health?";
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(25);
    private static readonly TimeSpan LaunchPause = TimeSpan.FromMilliseconds(500);

    /// <summary>A back end that says nothing for longer has got stuck.</summary>
    private static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(5);

    private readonly HttpClient _http = new() { Timeout = TimeSpan.FromSeconds(2) };
    private Process? _process;

    // The one that this client has started last, and when.
    private Process? _launched;
    private long _launchTime;

    public BackendAddress Address { get; } = BackendAddress.ForClient(folder);

    /// <summary>
    /// Answers 200 as long as the back end is there, which stays as long as a client asks. For the connectivity check.
    /// </summary>
    public string HealthUrl =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"{Address.Url}{HealthPath}client={Environment.ProcessId}&proof={Health.ProofOfClient(Address.Secret, Environment.ProcessId)}"
        );

    /// <summary>
    /// Looks for the back end, and starts it when it isn't there. What hinders it may pass, so it is tried for ten
    /// seconds. Who looks again after that finds the one that was started.
    /// </summary>
    /// <param name="isFirst">
    /// A client that starts wants one in any case. Later, one that somebody has stopped is left alone.
    /// </param>
    public async Task<BackendProblem> Find(bool isFirst, CancellationToken stop = default)
    {
        var start = time.GetTimestamp();
        var launched = TimeSpan.MinValue;
        // One that was started before may still be getting ready.
        var process = _launched is { HasExited: false } ? _launched : null;
        var problem = BackendProblem.Silent;
        // Windows takes two seconds to say that nobody listens.
        if (isFirst && !BackendProcess.Runs(folder))
        {
            process = Launch();
            launched = TimeSpan.Zero;
        }
        while (time.GetElapsedTime(start) is var elapsed && elapsed < Patience)
        {
            var answer = await Ask(Address.Url + HealthPath, stop);
            if (answer == BackendProblem.None)
                answer = await Ask(HealthUrl, stop);
            if (answer == BackendProblem.None)
                return answer;
            if (answer != BackendProblem.Silent)
                problem = answer;
            else if (!isFirst && BackendProcess.WasStopped(folder))
                return BackendProblem.Stopped;
            else if (process is not { HasExited: false } && elapsed - LaunchPause >= launched)
            {
                if (process != null && Enum.IsDefined((BackendProblem)process.ExitCode) && process.ExitCode != 0)
                    problem = (BackendProblem)process.ExitCode;
                process = Launch();
                launched = elapsed;
            }
            await Task.Delay(Pause, time, stop);
        }
        return
            problem == BackendProblem.Silent
            && process is { HasExited: false }
            && time.GetElapsedTime(_launchTime) < LongestStart
            ? (BackendProcess.IsGettingReady(folder) ? BackendProblem.GettingReady : BackendProblem.Starting)
            : problem;
    }

    private Process? Launch()
    {
        _launchTime = time.GetTimestamp();
        return _process = _launched = launch();
    }

    /// <summary>Ends with the back end that was found last. Without one it never does.</summary>
    public Task WhenEnded() => _process?.WaitForExitAsync() ?? Task.Delay(Timeout.Infinite);

    /// <returns>No if it has ended since it answered, as one does whose last client has just gone.</returns>
    private bool TryWatch(int id)
    {
        if (_process is { HasExited: false } known && known.Id == id)
            return true;
        try
        {
            _process = Process.GetProcessById(id);
            return true;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    /// <param name="url">Names this client only once the right one is found: another wouldn't end for its sake.</param>
    private async Task<BackendProblem> Ask(string url, CancellationToken stop)
    {
        var challenge = Secrets.New();
        try
        {
            var text = await _http.GetStringAsync($"{url}&challenge={challenge}", stop);
            var report = JsonConvert.DeserializeObject<HealthReport>(text);
            if (report?.Proof != Health.Proof(Address.Secret, challenge))
                return BackendProblem.PortTaken;
            if (report.Build != BackendBuild.Id)
                return BackendProblem.OtherBuild;
            return TryWatch(report.Process) ? BackendProblem.None : BackendProblem.Silent;
        }
        catch (HttpRequestException e)
        {
            return e.HttpRequestError is HttpRequestError.ConnectionError or HttpRequestError.ResponseEnded
                ? BackendProblem.Silent
                : BackendProblem.PortTaken;
        }
        catch (JsonException)
        {
            return BackendProblem.PortTaken;
        }
        catch (TaskCanceledException) when (!stop.IsCancellationRequested)
        {
            return BackendProblem.Silent;
        }
    }

    public void Dispose() => _http.Dispose();
}
