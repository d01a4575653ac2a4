using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Some people click twice on everything, and take up to half a second for it.</summary>
public sealed class DoubleClickTest : IDisposable
{
    // A Monday, when the list of puzzles is short.
    private readonly TestGame _game = new(TestContent.DailyWordSearch, new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero))
    {
        Device = Device.Window1280,
    };

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void On_the_board_it_opens_one_thing()
    {
        _game.BeginFirstGame();
        (string[] Way, string Button, int Milliseconds, string Shown)[] cases =
        [
            (["Tools/More"], "Menu/Pass", 80, "Pass this turn?"),
            (["Tools/More"], "Menu/Resign", 480, "Keep playing"),
            ([], "Tools/Swap", 130, "Cancel"),
            ([], "SwapPlus", 200, "Try it"),
        ];
        foreach (var (way, button, milliseconds, shown) in cases)
        {
            foreach (var step in way)
                _game.Tap(step);
            _game.DoubleTap(button, milliseconds);
            _game.Settle();
            Assert.True(_game.Stage.HasText(shown), button);
            _game.Stage.Press(Key.Back);
            _game.Until(() => !_game.Stage.HasText(shown));
        }
        BoardPlay.LayWord(3);
        _game.DoubleTap("Tools/Play", 130);
        _game.Settle();
        Assert.True(_game.Stage.CanTap("Main/NextGame"));
    }

    [Fact]
    public void What_costs_something_is_bought_once_and_quick_fingers_still_write()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("FriendsHomeTab");
        _game.DoubleTap("FriendCell_02", 150);
        _game.Settle();
        Assert.True(_game.Stage.CanTap("CreateGameDialog/Play"));
        _game.Stage.Press(Key.Back);
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("Ok");
        _game.Until(() => _game.Stage.Has("Keys") && Root.EconomyManager.CoinBalance > 0);
        _game.DoubleTap("TopKeys/E", 80);
        Assert.Equal(2, Root.Get<CrosswordsManager>().Model.FilledCells.Count);
        (string Button, int Milliseconds, int Price)[] cases =
        [
            ("Helpers/Word", 200, 15),
            ("Helpers/Letters", 480, 10),
            ("Helpers/Slips", 80, 5),
        ];
        foreach (var (button, milliseconds, price) in cases)
        {
            var coins = Root.EconomyManager.CoinBalance;
            _game.DoubleTap(button, milliseconds);
            _game.Until(() => Root.EconomyManager.CoinBalance < coins);
            _game.Settle();
            Assert.True(Root.EconomyManager.CoinBalance == coins - price, button);
        }
    }
}
