using System.Diagnostics;
using System.IO.Pipes;
using System.Reflection;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>
/// The whole game of another player beside that of the test, with the same back end. It runs in a process of its own, since
/// a game has its process for itself, and time goes on there only while it plays what the test says.
/// </summary>
public sealed class OtherGame : IDisposable
{
    internal const string PlaceVariable = "LEXALOO_TESTS_OTHER_GAME";

    private readonly TestGame _first;
    private readonly List<string> _printed = [];
    private readonly NamedPipeServerStream _pipe;
    private readonly Process _process;
    private readonly Task _connected;
    private readonly StreamReader _answers;
    private readonly StreamWriter _steps;

    public OtherGame(TestGame first)
    {
        _first = first;
        var place = new Place(
            $"lexaloo-{Path.GetRandomFileName()}",
            first.Backend.Address,
            first.Backend.LinePort,
            first.Machine.GetUtcNow() - TimeProvider.System.GetUtcNow()
        );
        _pipe = new NamedPipeServerStream(
            place.Pipe,
            PipeDirection.InOut,
            maxNumberOfServerInstances: 1,
            PipeTransmissionMode.Byte,
            PipeOptions.Asynchronous
        );
        (_answers, _steps) = (new StreamReader(_pipe), new StreamWriter(_pipe));
        // Where dotnet runs the tests, it has to be told which.
        string[] tests =
            Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
                ? [typeof(OtherGame).Assembly.Location]
                : [];
        var start = new ProcessStartInfo(
            Environment.ProcessPath!,
            [.. tests, "-explicit", "only", "-class", typeof(OtherGameProcess).FullName!]
        )
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment[PlaceVariable] = JsonConvert.SerializeObject(place);
        _process = Process.Start(start)!;
        _process.OutputDataReceived += Keep;
        _process.ErrorDataReceived += Keep;
        _process.BeginOutputReadLine();
        _process.BeginErrorReadLine();
        _connected = _pipe.WaitForConnectionAsync();
    }

    private string Printed
    {
        get
        {
            lock (_printed)
                return string.Join('\n', _printed);
        }
    }

    /// <summary>The player of the first game, which is closed now, is logged in here, too.</summary>
    public void TakePlayer()
    {
        var folder = Ask(static game => game.Folder);
        foreach (var file in Directory.EnumerateFiles(_first.Folder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(_first.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <param name="steps">They are done in the other process, so nothing that the test has at hand is there.</param>
    public void Play(Action<TestGame> steps) => Do(steps);

    /// <returns>What the other game says.</returns>
    public string Ask(Func<TestGame, string> question) => Do(question);

    /// <summary>The same while the test goes on, for what one player sees another do.</summary>
    public Task<string> BeginToAsk(Func<TestGame, string> question) => Task.Run(() => Do(question));

    public void Dispose()
    {
        _pipe.Dispose();
        _process.WaitForExit();
        var code = _process.ExitCode;
        _process.Dispose();
        Assert.True(code == 0, Printed);
    }

    private string Do(Delegate steps)
    {
        if (
            steps.Target?.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            is [_, ..]
        )
            throw new ArgumentException("Nothing of this process is there.", nameof(steps));
        Task.WhenAny(_connected, _process.WaitForExitAsync()).GetAwaiter().GetResult();
        Assert.True(_connected.IsCompletedSuccessfully, Printed);
        _steps.WriteLine(
            JsonConvert.SerializeObject(new Steps(steps.Method.DeclaringType!.FullName!, steps.Method.Name))
        );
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

    internal sealed record Place(string Pipe, string Address, int LinePort, TimeSpan Ahead);

    internal sealed record Steps(string Type, string Method);

    internal sealed record Answer(string Text, string? Problem);
}
