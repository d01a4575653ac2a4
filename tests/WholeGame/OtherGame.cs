using System.Reflection;

namespace Lexaloo.Tests;

/// <summary>
/// The whole game of another player beside that of the test, with the same back end. It runs in a process of its own, since
/// a game has its process for itself, and time goes on there only while it plays what the test says.
/// </summary>
public sealed class OtherGame : IDisposable
{
    private readonly TestGame _first;
    private readonly OtherProcess.Place _place;
    private readonly OtherProcess _process = OtherProcess.Take();

    public OtherGame(TestGame first)
    {
        _first = first;
        _place = new OtherProcess.Place(
            first.Backend.Address,
            first.Backend.LinePort,
            first.Machine.GetUtcNow() - TimeProvider.System.GetUtcNow()
        );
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
    public Task<string> BeginToAsk(Func<TestGame, string> question) =>
        // A worker that waited there would count as one at work here.
        Task.Factory.StartNew(
            () => Do(question),
            CancellationToken.None,
            TaskCreationOptions.LongRunning,
            TaskScheduler.Default
        );

    public void Dispose() => _process.End();

    private string Do(Delegate steps)
    {
        if (
            steps.Target?.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            is [_, ..]
        )
            throw new ArgumentException("Nothing of this process is there.", nameof(steps));
        return _process.Do(new OtherProcess.Steps(_place, steps.Method.DeclaringType!.FullName!, steps.Method.Name));
    }
}
