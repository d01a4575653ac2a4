namespace Lexaloo.Tests;

/// <summary>Each request takes half a minute there and back, as where a train has stopped.</summary>
public sealed class HangingLineTest : IDisposable
{
    /// <summary>In seconds; he reads what has become of it soon after.</summary>
    private const double Longest = 17;

    // Whatever has no answer is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    /// <summary>The banner over a goal is gone before all answers are there.</summary>
    public static TheoryData<string> All =>
        [.. Deeds.All.Select(static deed => deed.Name).Where(static name => !name.EndsWith("'s keys"))];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData("a solo game for a ticket")]
    [InlineData("a power on the ladder")]
    [InlineData("an officer")]
    [InlineData("crossword help")]
    [InlineData("one more row")]
    [InlineData("the last word of a word search")]
    [InlineData("a game by a link")]
    [InlineData("coins for money")]
    [InlineData("an open club")]
    public void Nobody_is_held_for_longer_than_his_patience_lasts(string name) => Hold(name);

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void Whatever_he_does(string name) => Hold(name);

    private void Hold(string name)
    {
        var deed = Deeds.Find(name);
        var game = _game = deed.MakeGame();
        deed.Begin(game);
        game.AwaitAnswers();
        SlowLine.Steady = 14;
        deed.Tap(game);
        var (held, longest) = (0.0, 0.0);
        game.Stage.Passing += seconds =>
        {
            held = game.Stage.Has("LoadingPage") ? held + seconds : 0;
            longest = Math.Max(longest, held);
        };
        game.Stage.Run(60);
        Assert.True(longest <= Longest, $"{longest:0.0}");
    }
}
