using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>
/// Whoever follows a link or a notice sees what he asked for. What lay open goes with its place, but for a prize that is
/// being shown.
/// </summary>
public sealed class CalledAwayTest : IDisposable
{
    private static readonly NavigationRoute[] Goals =
    [
        NavigationRoute.Gameboard,
        NavigationRoute.Store,
        NavigationRoute.Inbox,
    ];

    /// <summary>Something comes of each that nobody looks at elsewhere.</summary>
    private static readonly string[] Tellers =
    [
        "a crossword for the club",
        "the last word of a solo game",
        "a paid run on the ladder",
        "an offer",
        "a tile style for one game",
        "a box of the standings",
        "an achievement's pages",
        "an open club",
        "a word wheel's box",
        "an officer",
        "a league's prize",
    ];

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private TestGame? _game;

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>Called to a game, the next one to the store, the third one to the inbox.</summary>
    public static TheoryData<string, NavigationRoute, float> InTurns =>
        [.. Tellers.Select(static (deed, place) => (deed, Goals[place % Goals.Length], 1.5f))];

    public static TheoryData<string, NavigationRoute, float> All =>
        [
            .. from deed in Deeds.Chosen
            from goal in Goals
            from seconds in (float[])[0.3f, 1.5f, 3.5f]
            select (deed.Name, goal, seconds),
        ];

    public void Dispose()
    {
        _game?.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [MemberData(nameof(InTurns))]
    [InlineData("an address", NavigationRoute.Inbox, 0.3f)]
    public void Nothing_old_lies_over_it(string name, NavigationRoute goal, float seconds)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        _game.Device = Device.Phone375;
        deed.Begin(_game);
        var game = BeginOtherGame(_game);
        deed.Tap(_game);
        _game.Stage.Run(seconds);
        // What comes of it there is in its place.
        if (IsThere())
            return;
        Follow(
            goal switch
            {
                NavigationRoute.Gameboard => $"game&lx_game_id={game}",
                NavigationRoute.Store => "navigate&lx_screen=store",
                _ => "navigate&lx_screen=inbox",
            }
        );
        _game.Until(IsThere);
        _game.Stage.Run(6);
        Assert.True(IsThere(), $"He is at {Root.NavigationManager.CurrentRoute.Value?.RouteName} again.");
        Assert.DoesNotContain(Root.DialogManager.DialogStack.OpenDialogs(), static dialog =>
            dialog is { IsEmbedded: false, ViewModel: not (RewardsDialogViewModel or UIScreenInboxViewModel) }
        );

        bool IsThere() =>
            Root.NavigationManager.CurrentRoute.Value?.RouteName == goal
            && (goal != NavigationRoute.Gameboard || Root.GameboardManager.ActiveGameId.Value == game);
    }

    /// <summary>Takes half an hour.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(All))]
    public void Nothing_old_lies_over_it_whatever_he_did(string name, NavigationRoute goal, float seconds) =>
        Nothing_old_lies_over_it(name, goal, seconds);

    [Theory]
    [InlineData("an offer", "It’s yours!")]
    [InlineData("an officer", "A new officer!")]
    [InlineData("a box of the standings", "You’ve won a box!")]
    public void What_he_has_not_read_comes_again_once_he_is_back(string name, string told)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        var game = BeginOtherGame(_game);
        deed.Tap(_game);
        _game.Until(() => _game.Stage.HasText(told));
        Follow($"game&lx_game_id={game}");
        _game.Until(() => Root.GameboardManager.ActiveGameId.Value == game);
        _game.Settle();
        Assert.False(_game.Stage.HasText(told));
        _game.Back();
        if (name == "a box of the standings")
        {
            _game.UntilHome();
            _game.CloseGreetings();
            _game.Tap("StandingsHomeTab");
        }
        _game.Until(() => _game.Stage.HasText(told));
    }

    private static void Follow(string link) => _ = Root.DeepLinkManager.HandleLink($"?lx_action={link}");

    /// <summary>In which both have moved, so that it opens at once.</summary>
    private static long BeginOtherGame(TestGame game)
    {
        var id = game.BeginGameOf(game.NewPlayer("Bernadette"), turns: 2);
        game.Until(() => Root.GamesManager.GetGame(id) is { Moves.Count: 2 });
        game.Settle();
        return id;
    }
}
