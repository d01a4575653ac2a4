using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Pipes;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>
/// Where other players' games run, one after the other: a process takes longer to start than most tests take. It ends with
/// this one.
/// </summary>
internal sealed class OtherProcess
{
    internal const string PipeVariable = "LEXALOO_TESTS_OTHER_GAME";

    private static readonly ConcurrentBag<OtherProcess> Idle = [];

    private readonly List<string> _printed = [];
    private readonly Process _process;
    private readonly Task _connected;
    private readonly StreamReader _answers;
    private readonly StreamWriter _steps;

    private OtherProcess()
    {
        var name = $"lexaloo-{Path.GetRandomFileName()}";
        var pipe = new NamedPipeServerStream(
            name,
            PipeDirection.InOut,
            maxNumberOfServerInstances: 1,
            PipeTransmissionMode.Byte,
            PipeOptions.Asynchronous
        );
        (_answers, _steps) = (new StreamReader(pipe), new StreamWriter(pipe));
        // Where dotnet runs the tests, it has to be told which.
        string[] tests =
            Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
                ? [typeof(OtherProcess).Assembly.Location]
                : [];
        var start = new ProcessStartInfo(
            Environment.ProcessPath!,
            [.. tests, "-explicit", "only", "-class", typeof(OtherGameProcess).FullName!]
        )
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment[PipeVariable] = name;
        _process = Process.Start(start)!;
        _process.OutputDataReceived += Keep;
        _process.ErrorDataReceived += Keep;
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
        _connected = pipe.WaitForConnectionAsync();
    }

    private string Printed
    {
        get
        {
            lock (_printed)
                return string.Join('\n', _printed);
        }
    }

    public static OtherProcess Take() => Idle.TryTake(out var idle) ? idle : new OtherProcess();

    /// <summary>Ends the game there. What it has logged may fail the test.</summary>
    public void End()
    {
        Do(null);
        Idle.Add(this);
    }

    /// <returns>What the game there says.</returns>
    public string Do(Steps? steps)
    {
        Task.WhenAny(_connected, _process.WaitForExitAsync()).GetAwaiter().GetResult();
        Assert.True(_connected.IsCompletedSuccessfully, Printed);
        _steps.WriteLine(JsonConvert.SerializeObject(steps));
        _steps.Flush();
        var line = _answers.ReadLine();
        Assert.True(line is not null, Printed);
        var answer = JsonConvert.DeserializeObject<Answer>(line)!;
        Assert.True(answer.Problem is null, $"In the other game: {answer.Problem}");
        return answer.Text;
    }

    private void Keep(object sender, DataReceivedEventArgs line)
    {
        lock (_printed)
            _printed.Add(line.Data ?? "");
    }

    /// <summary>Where the back end is, and how far its clock is ahead.</summary>
    internal sealed record Place(string Address, int LinePort, TimeSpan Ahead);

    /// <summary>The game begins with the first ones.</summary>
    internal sealed record Steps(Place Place, string Type, string Method);

    internal sealed record Answer(string Text, string? Problem);
}
