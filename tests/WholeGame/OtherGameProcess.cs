using System.IO.Pipes;
using System.Reflection;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>What runs in the process that <see cref="OtherProcess"/> starts.</summary>
public sealed class OtherGameProcess
{
    private TestGame? _game;

    [Fact(Explicit = true)]
    public void Plays_what_another_test_says()
    {
        if (Environment.GetEnvironmentVariable(OtherProcess.PipeVariable) is not { } name)
        {
            Assert.Skip("No other test is playing.");
            return;
        }
        using var pipe = new NamedPipeClientStream(".", name, PipeDirection.InOut);
        pipe.Connect();
        using var steps = new StreamReader(pipe);
        // To dispose it flushes the pipe, which Windows calls broken once the other end has closed.
        var answers = new StreamWriter(pipe) { AutoFlush = true };
        while (steps.ReadLine() is { } line)
            answers.WriteLine(
                JsonConvert.SerializeObject(Try(JsonConvert.DeserializeObject<OtherProcess.Steps>(line)))
            );
    }

    private OtherProcess.Answer Try(OtherProcess.Steps? steps)
    {
        try
        {
            return new OtherProcess.Answer(steps is null ? End() : Do(steps), null);
        }
        catch (Exception e)
        {
            return new OtherProcess.Answer("", $"{(e as TargetInvocationException)?.InnerException ?? e}");
        }
    }

    private string Do(OtherProcess.Steps steps)
    {
        var (address, line, ahead) = steps.Place;
        _game ??= new TestGame(address, line, ahead);
        var type = typeof(OtherGameProcess).Assembly.GetType(steps.Type)!;
        var method = type.GetMethod(
            steps.Method,
            BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic
        )!;
        return method.Invoke(method.IsStatic ? null : Activator.CreateInstance(type, nonPublic: true), [_game])
                as string
            ?? "";
    }

    private string End()
    {
        var game = _game;
        _game = null;
        game?.Dispose();
        return "";
    }
}
