using Lightbox;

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
        // "No moves left" is a count, which goes on as numbers do: to the move that was won, or as the game ends.
        ["one more move for a film"] = ["Gameboard"],
        ["the last word on the ladder"] = ["Gameboard"],
        // The opponent answers just as a show has uncovered the button for another game.
        ["the last step of a race"] = ["Gameboard"],
        // What the week has brought is asked for once he is there, and lies over the tab as soon as that is known.
        ["a league's prize"] = ["ClubsPanel", "EventsPanel"],
        // What he wrote leaves the field, and comes up from below as his message.
        ["a message"] = ["ChatScreen"],
    };

    private static readonly Device[] Devices = [Device.Phone375, Device.Window1280];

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

    /// <summary>One on a phone, the next in a window.</summary>
    public static TheoryData<string, string> InTurns =>
        [.. Deeds.All.Except(Quiet).Select(static (deed, place) => (deed.Name, Devices[place % Devices.Length].Name))];

    public static TheoryData<string, string> All =>
        [.. from deed in Deeds.All from device in Devices select (deed.Name, device.Name)];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [MemberData(nameof(InTurns))]
    public void Nothing_flashes(string name, string device)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        _game.Device = Device.Find(device)!;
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
    [MemberData(nameof(All))]
    public void Nothing_flashes_on_any_device(string name, string device) => Nothing_flashes(name, device);
}
