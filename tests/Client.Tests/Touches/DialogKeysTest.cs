using Lightbox;

namespace Lexaloo.Tests;

public sealed class DialogKeysTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Window1280 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Enter_takes_the_advised_answer_and_never_one_that_loses_something_or_costs_coins()
    {
        _game.BeginFirstGame();
        foreach (var (button, question) in new[] { ("Pass", "Pass this turn?"), ("Resign", "Resign this game?") })
        {
            _game.Tap("Tools/More");
            _game.Tap($"Menu/{button}");
            _game.Until(() => _game.Stage.CanTap("StandardDialog/Secondary"));
            _game.Press(Key.Enter);
            _game.Until(() => !_game.Stage.HasText(question));
        }
        _game.Until(() => _game.Stage.CanTap("Tools/More"));
        Assert.True(BoardPlay.IsIdle);

        _game.Tap("Header/Back");
        _game.Tap("StoreHomeTab");
        _game.Tap("CoinPack_01/Buy");
        _game.Until(() => _game.Stage.HasText("Cancel"));
        _game.Press(Key.Enter);
        _game.Settle();
        Assert.True(_game.Stage.HasText("Cancel"));
    }

    [Fact]
    public void Esc_ends_what_is_begun_before_it_leaves_the_board()
    {
        _game.BeginFirstGame();
        _game.Until(static () => BoardPlay.IsRackLaid);
        var slots = Slots();
        // The first tile is in the hand, over the board.
        _game.Stage.Put($"RackTiles/{_game.Stage.Find("RackTiles").Children[0].Name}", finger: 0);
        _game.Stage.Move(new(0, 250), finger: 0);
        _game.Press(Key.Back);
        _game.Settle();
        _game.Stage.Lift(finger: 0);
        _game.Settle();
        Assert.Equal((true, slots), (BoardPlay.IsIdle, Slots()));

        _game.Tap("SearchField");
        _game.Stage.Type("dune");
        _game.Press(Key.Back);
        _game.Settle();
        Assert.Equal((true, null), (BoardPlay.IsIdle, Selection.Object));

        _game.Tap("SearchField");
        _game.Stage.Press(Key.Backspace, repeats: 4);
        _game.Press(Key.Back);
        _game.Until(() => _game.Stage.CanTap("NewGame"));

        static string Slots() => string.Join(" ", BoardPlay.Board.Tiles.Select(static tile => tile.Value.RackPosition));
    }

    [Fact]
    public void A_click_beside_a_menu_closes_it()
    {
        _game.BeginFirstGame();
        _game.Tap("Tools/More");
        _game.Until(() => _game.Stage.CanTap("Menu/Resign"));
        _game.Settle();
        _game.Stage.TapOn("Menu/Resign", new(-0.3f, 0.5f), count: 1);
        _game.Until(() => !_game.Stage.Has("Menu"));
        _game.Settle();
        Assert.True(BoardPlay.IsIdle);
    }

    [Fact]
    public void A_click_beside_what_only_tells_something_closes_it()
    {
        _game.BeginFirstGame();
        _game.Tap("Tools/More");
        _game.Tap("Menu/Bag");
        _game.Until(() => _game.Stage.HasText("Back to the board"));
        _game.Settle();
        _game.Stage.TapOn("TileBag/Panel", new(-0.1f, 0.5f), count: 1);
        _game.Until(() => !_game.Stage.Has("TileBag"));
        _game.Settle();
        Assert.True(BoardPlay.IsIdle);
    }

    [Theory]
    [InlineData(Key.Enter, 0)]
    [InlineData(Key.Back, 0.1f)]
    [InlineData(Key.Back, 1.5f)]
    public void Enter_begins_and_Esc_or_Enter_skips_the_card_of_an_opponent_whom_he_has_chosen(Key key, float seconds)
    {
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("Guest"));
        _game.Press(Key.Enter);
        _game.UntilHome();
        _game.Tap("FriendsHomeTab");
        _game.Tap("FriendCell_03/Face/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("StartOfGame/Skip"));
        _game.Stage.Run(seconds);
        _game.Press(key);
        _game.Until(static () => BoardPlay.IsIdle);
    }

    [Fact]
    public void Enter_gives_up_nothing_that_is_still_to_be_written()
    {
        _game.Open();
        _game.TapText("Use my e-mail");
        _game.Until(() => _game.Stage.CanTap("LoginEmail/Cancel"));
        _game.Settle();
        // A click beside the field has ended the writing.
        Selection.Object = null;
        _game.Press(Key.Enter);
        _game.Settle();
        Assert.True(_game.Stage.Has("LoginEmail/Cancel"));
    }
}
