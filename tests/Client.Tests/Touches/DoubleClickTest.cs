using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Some people click twice on everything, and take up to half a second for it.</summary>
public sealed class DoubleClickTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Window1280 };

    private static long Coins => ModelRoot.Instance!.EconomyManager.CoinBalance;

    private static int Games => ModelRoot.Instance!.GamesManager.ActiveGames.Count();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_does_what_one_click_does_and_quick_fingers_are_not_held_up()
    {
        _game.BeginFirstGame();
        CheckThatItStays([
            ("Tools/More", "Menu/Pass", 80, "Pass this turn?"),
            ("Tools/More", "Menu/Resign", 480, "Resign this game?"),
            ("Tools/Shuffle", "SwapPlus", 200, "Try it"),
            ("Tools/Shuffle", "Tools/Swap", 130, "Tap the tiles to swap"),
        ]);
        var board = GameboardViewModel.LastActiveGameboard!;
        var tile = _game.Stage.Find("RackTiles").Children[0].Name;
        _game.Tap("Tools/Swap");
        _game.DoubleTap(tile, 80);
        Assert.Equal(1, board.SwapRack!.Count);
        _game.Tap("SwapTools/Cancel");
        _game.Settle();
        _game.Stage.Tap(tile);
        _game.Stage.Drag(tile, "Frame");
        _game.Until(() => board.IsMoveStaged);
        BoardPlay.LayWord(3);
        _game.DoubleTap("Tools/Play", 130);
        // The second click would have led away from the word.
        _game.Until(() => _game.Stage.CanTap("Main/NextGame") || _game.Stage.CanTap("Tools/Play"));

        _game.Tap("Header/Back");
        _game.Tap("FriendsHomeTab");
        _game.DoubleTap("FriendCell_03", 150);
        _game.Settle();
        Assert.True(_game.Stage.CanTap("CreateGameDialog/Play"));
        _game.Back();
        _game.Settle();
        _game.Stage.Tap("GamesHomeTab");
        _game.Stage.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("CrosswordPreview/Ok");
        _game.DoubleTap("TopKeys/E", 80);
        Assert.Equal(2, ModelRoot.Instance!.CrosswordsManager.Model.FilledCells.Count);
        var clue = _game.Stage.Text("Clue/Text");
        _game.DoubleTap("Clue/Next", 80);
        _game.Tap("Clue/Previous");
        Assert.NotEqual(clue, _game.Stage.Text("Clue/Text"));
        foreach (
            var (button, milliseconds, price) in new[]
            {
                ("Helpers/Word", 200, 15),
                ("Helpers/Letters", 480, 10),
                ("Helpers/Slips", 80, 5),
            }
        )
        {
            var coins = Coins;
            _game.DoubleTap(button, milliseconds);
            _game.Until(() => Coins < coins);
            _game.Settle();
            Assert.True(Coins == coins - price, button);
        }
    }

    /// <summary>The last card's button comes to lie where "New game" was.</summary>
    [Fact]
    public void It_begins_no_game_that_nobody_chose_and_who_chooses_one_soon_has_it_once()
    {
        _game.Device = Device.Phone375;
        _game.BeginFirstGame();
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.CanTap("Main/CreateGame"));
        var games = Games;
        _game.DoubleTap("Main/CreateGame", 450);
        _game.Stage.Run(1);
        _game.Settle();
        Assert.Equal(games, Games);
        _game.Tap("AfterTurnDialog/Close");
        _game.Until(() => !_game.Stage.Has("AfterTurnDialog"));
        _game.Tap("Main/CreateGame");
        _game.Stage.Run(0.7f);
        var start = StageTouch.CenterOf(_game.Stage.Find("PlaySomeoneNewAfterTurnCard/Act"));
        _game.Stage.Tap(start);
        _game.Stage.Run(0.2f);
        _game.Stage.Tap(start);
        _game.Until(() => Games > games);
        _game.Settle();
        Assert.Equal(games + 1, Games);
    }

    private void CheckThatItStays((string Way, string Button, int Milliseconds, string Shown)[] cases)
    {
        foreach (var (way, button, milliseconds, shown) in cases)
        {
            _game.Tap(way);
            _game.DoubleTap(button, milliseconds);
            _game.Settle();
            Assert.True(_game.Stage.HasText(shown), button);
            _game.Back();
            _game.Until(() => !_game.Stage.HasText(shown));
        }
    }
}
