namespace Lexaloo.Tests;

/// <summary>Whatever the player may read after a tap stays long enough for that, and nothing blinks.</summary>
public sealed class FlashesTest : IDisposable
{
    /// <summary>So long most shows take.</summary>
    private const double Seconds = 9;

    /// <summary>Nobody answers, taps or closes anything sooner.</summary>
    private const float Pace = 0.5f;

    /// <summary>Screens that mean to change at once.</summary>
    private static readonly Dictionary<string, string[]> Meant = new()
    {
        // The letters under his finger.
        ["a word in the word search"] = ["WordSearch"],
        ["the last word of a word search"] = ["WordSearch"],
        // "No moves left" is a count, which goes on as numbers do.
        ["one more move for a film"] = ["Gameboard"],
        ["the last word on the ladder"] = ["Gameboard"],
        // The opponent answers while the button for another game comes.
        ["the last step of a race"] = ["Gameboard"],
        // The league's show comes over the tab that he has tapped, to which others pass by.
        ["a league's prize"] = ["ClubsPanel", "EventsPanel"],
        // What he wrote leaves the field, and comes up from below as his message.
        ["a message"] = ["ChatScreen"],
        // Helpers are pale until they know the words of the new letters.
        ["better letters"] = ["Gameboard"],
    };

    /// <summary>They lead to few pages, and are played on request.</summary>
    private static readonly Deed[] Quiet =
    [
        .. HelperDeeds.All,
        .. LookDeeds.All,
        .. AccountDeeds.All,
        .. ShopDeeds.All,
    ];

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    public static TheoryData<string> Most => [.. Deeds.All.Except(Quiet).Select(static deed => deed.Name)];

    public static TheoryData<string> Others => [.. Quiet.Select(static deed => deed.Name)];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [MemberData(nameof(Most))]
    public void Nothing_flashes(string name)
    {
        var deed = Deeds.All.Single(deed => deed.Name == name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        using var flashes = new Flashes(_game) { Deed = name };
        deed.Tap(_game);
        for (var end = _game.Clock.GetUtcNow().AddSeconds(Seconds); _game.Clock.GetUtcNow() < end; )
        {
            _game.Stage.Run(Pace);
            deed.Hurry?.Invoke(_game);
        }
        var found = flashes.Describe(Meant.GetValueOrDefault(name, []));
        Assert.True(found == "", found);
    }

    [Theory(Explicit = true)]
    [MemberData(nameof(Others))]
    public void Nothing_flashes_elsewhere(string name) => Nothing_flashes(name);
}
