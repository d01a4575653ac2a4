using System.IO.Pipes;
using System.Reflection;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>What runs in the process that <see cref="OtherGame"/> starts.</summary>
public sealed class OtherGameProcess
{
    [Fact(Explicit = true)]
    public void Plays_what_another_test_says()
    {
        if (Environment.GetEnvironmentVariable(OtherGame.PlaceVariable) is not { } text)
        {
            Assert.Skip("No other test is playing.");
            return;
        }
        var place = JsonConvert.DeserializeObject<OtherGame.Place>(text)!;
        using var pipe = new NamedPipeClientStream(".", place.Pipe, PipeDirection.InOut);
        pipe.Connect();
        using var lines = new StreamReader(pipe);
        // To dispose it flushes the pipe, which Windows calls broken once the other end has closed.
        var answers = new StreamWriter(pipe) { AutoFlush = true };
        using var game = new TestGame(place.Address, place.LinePort, place.Ahead);
        while (lines.ReadLine() is { } line)
            answers.WriteLine(
                JsonConvert.SerializeObject(Do(game, JsonConvert.DeserializeObject<OtherGame.Steps>(line)!))
            );
    }

    private static OtherGame.Answer Do(TestGame game, OtherGame.Steps steps)
    {
        var type = typeof(OtherGameProcess).Assembly.GetType(steps.Type)!;
        var method = type.GetMethod(
            steps.Method,
            BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic
        )!;
        try
        {
            var answer = method.Invoke(
                method.IsStatic ? null : Activator.CreateInstance(type, nonPublic: true),
                [game]
            );
            return new OtherGame.Answer(answer as string ?? "", null);
        }
        catch (TargetInvocationException e)
        {
            return new OtherGame.Answer("", $"{e.InnerException}");
        }
    }
}
