namespace Lexaloo.Tests;

/// <summary>Whatever the player may read after a tap stays long enough for that, and nothing blinks.</summary>
public sealed class FlashesTest : IDisposable
{
    /// <summary>So long most shows take.</summary>
    private const double Seconds = 9;

    /// <summary>To be mended, each with the screens that flash.</summary>
    private static readonly Dictionary<string, string[]> Left = new() { };

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    public static TheoryData<string> All => [.. Deeds.All.Select(static deed => deed.Name)];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void Nothing_flashes(string name) => Watch(name);

    private void Watch(string name)
    {
        var deed = Deeds.All.Single(deed => deed.Name == name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        using var flashes = new Flashes(_game) { Deed = name };
        deed.Tap(_game);
        for (var end = _game.Clock.GetUtcNow().AddSeconds(Seconds); _game.Clock.GetUtcNow() < end; )
        {
            _game.Stage.Frame();
            deed.Hurry?.Invoke(_game);
        }
        var found = flashes.Describe(Left.GetValueOrDefault(name, []));
        Assert.True(found == "", found);
    }
}
