using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What a player does, buys or wins.</summary>
/// <param name="Begin">Leads him to the last tap.</param>
/// <param name="Brings">How much more he has afterwards, or less.</param>
internal sealed record Deed(
    string Name,
    Action<TestGame> Begin,
    Action<TestGame> Tap,
    params (Belonging Of, long Count)[] Brings
)
{
    /// <summary>When he begins. On a Monday all events of the week have just come.</summary>
    public DateTimeOffset Time { get; init; } = new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Whom beyond this machine it needs.</summary>
    public Door? Door { get; init; }

    /// <summary>What the back end has instead of the game's own.</summary>
    public BackendContent? Content { get; init; }

    /// <summary>After so long its day, week, event or season is over.</summary>
    public TimeSpan Life { get; init; } = TimeSpan.FromDays(1);

    /// <summary>Then it is of no use, or the store has never heard of it: nothing is paid and nothing comes.</summary>
    public bool ComesToNothingLate { get; init; }

    /// <summary>The game shows the next one then. What he did still counts for the last.</summary>
    public bool IsOutOfSightLate { get; init; }

    /// <summary>Without an answer nothing is taken, and all of it waits for his next tap.</summary>
    public bool Waits { get; init; }

    /// <summary>Who is gone before the store has heard of it pays nothing and gets nothing.</summary>
    public bool IsPaidInStore { get; init; }

    /// <summary>Each further tap does more of it.</summary>
    public bool AddsUp { get; init; }

    /// <summary>
    /// What happens before he has it and can go on: somebody answers, he opens what he has won, or has to choose. Asked
    /// again and again.
    /// </summary>
    public Action<TestGame>? Hurry { get; init; }

    /// <summary>What he does himself once the line is back, where the game waits for that.</summary>
    public Action<TestGame>? Return { get; init; }

    /// <summary>How much of what it brings the game shows, or the back end has where nothing shows it.</summary>
    public List<long> Count(TestGame game)
    {
        var counts = new List<long>();
        var root = ModelRoot.Instance!;
        game.Backend.Do(call =>
        {
            foreach (var (of, _) in Brings)
                counts.Add(of.Shown?.Invoke(root) ?? of.Had(call, root.UserManager.CurrentUserId));
        });
        return counts;
    }

    /// <param name="before">What was counted before the tap.</param>
    public bool IsDone(TestGame game, List<long> before) =>
        Count(game).Zip(before, static (now, then) => now - then).SequenceEqual(Brings.Select(static one => one.Count));

    public TestGame MakeGame() => new(Door is { } door ? new Outside(door) : null, Content, Time);
}
