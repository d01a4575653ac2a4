namespace Lexaloo.Tests;

/// <summary>Whatever the player may read after a tap stays long enough for that, and nothing blinks.</summary>
public sealed class FlashesTest : IDisposable
{
    /// <summary>So long most shows take.</summary>
    private const double Seconds = 9;

    /// <summary>The letters under his finger.</summary>
    private static readonly Dictionary<string, string[]> Meant = new()
    {
        ["a word in the word search"] = ["WordSearch"],
        ["the last word of a word search"] = ["WordSearch"],
    };

    /// <summary>To be mended: the screens that flash after each of these.</summary>
    private static readonly Dictionary<string, string[]> Left = new()
    {
        ["a word in a game"] = ["Gameboard"],
        ["a pass"] = ["Gameboard"],
        ["swapped letters"] = ["Gameboard"],
        ["better letters"] = ["Gameboard"],
        ["one more move for a film"] = ["Gameboard", "OneMoreMove"],
        ["the last step of a race"] = ["Gameboard"],
        ["a resignation"] = ["Gameboard", "Result"],
        ["a blocked player"] = ["Gameboard", "OpponentProfile"],
        ["a new game"] = ["CreateGameScreen"],
        ["a rematch"] = ["GamesPanel"],
        ["a game by a link"] = ["GamesPanel"],
        ["the match of the day"] = ["GamesPanel"],
        ["the first games"] = ["GamesPanel"],
        ["a goal's keys"] = ["GamesPanel"],
        ["a streak's keys"] = ["GamesPanel"],
        ["a film's prize"] = ["GamesPanel", "PhoneHomeLayout"],
        ["a hidden game"] = ["InlineNotifications"],
        ["the next wheels"] = ["WordWheelDialog"],
        ["a film's wheels"] = ["WordWheelDialog", "EventsPanel"],
        ["a box of the standings"] = ["LeaderboardResult"],
        ["a league's prize"] = ["EventsPanel", "ClubsPanel"],
        ["a club that has to be asked"] = ["ClubsPanel"],
        ["an invitation"] = ["ClubPreview"],
        ["good-bye to a club"] = ["ClubPreview"],
        ["an officer"] = ["ClubMemberMenu"],
        ["an officer no more"] = ["ClubMemberMenu"],
    };

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    public static TheoryData<string> All => [.. Deeds.All.Select(static deed => deed.Name)];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    /// <summary>From a page to a prize, to a tab, to a sheet over all, and back to what lay below.</summary>
    [Theory]
    [InlineData("the way out of the tower")]
    [InlineData("a shared puzzle")]
    [InlineData("coins for money")]
    [InlineData("a sticker in a talk")]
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
            _game.Stage.Frame();
            deed.Hurry?.Invoke(_game);
        }
        var found = flashes.Describe([.. Left.GetValueOrDefault(name, []), .. Meant.GetValueOrDefault(name, [])]);
        Assert.True(found == "", found);
    }

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void Nothing_flashes_whatever_he_does(string name) => Nothing_flashes(name);
}
