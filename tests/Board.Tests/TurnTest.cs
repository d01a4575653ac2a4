/*
 * Checks what the board screen tells the player around a turn: the cheer for seven tiles, the line
 * about the last move, the menu, the frame around a played word and the end of the game. Each test
 * has its own board with FRIENDS on the rack. Answer brings the opponent's move, and PlayElsewhere
 * one that the player makes on another device. UntilIdle lets the screen catch up with the game,
 * while RunUntil stops part of the way to look at a passing state.
 */
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class TurnTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Fact]
    public void Whoever_uses_seven_tiles_is_cheered_until_a_tap()
    {
        // REFINDS is the rack FRIENDS in another order, so it uses all seven tiles.
        _board.PlayDown("REFINDS");
        Assert.Equal("You played REFINDS for 59", _board.Stage.Text("LastMove"));
        _board.Stage.RunUntil(() => _board.Stage.Has("Tiles7"));
        _board.Settle();
        Assert.Equal("All seven tiles!", _board.Stage.Text("Tiles7/Text"));
        // The cheer keeps the screen out of Idle however long the board settles; the tap below is
        // what ends it.
        Assert.NotEqual(GameboardUIState.Idle, _board.Screen.CurrentState);

        _board.Stage.Tap("Frame");
        _board.Stage.Run(0.1f);
        Assert.False(_board.Stage.Has("Tiles7"));
        Assert.Equal(GameboardUIState.Idle, _board.Screen.CurrentState);
    }

    [Fact]
    public void Letters_that_the_player_keeps_stay_in_sight_as_others_are_dealt()
    {
        _board.PlayDown("FIND");
        _board.Stage.Frame();
        // FIND takes four of seven tiles, so three are kept. One frame after the move those three
        // are near full size, while the newly dealt ones are still smaller than 0.9.
        Assert.Equal(3, _board.Stage.Find("RackTiles").Children.Count(static tile => tile.Place.LocalScale.X > 0.9f));
    }

    [Fact]
    public void An_opponents_word_is_told_of_once_it_lies_on_the_board()
    {
        _board.PlayDown("FIND");
        _board.UntilIdle();
        _board.Answer();
        _board.Stage.RunUntil(() => _board.Screen.CurrentState == GameboardUIState.AnimatingOpponentMove);
        _board.Stage.Frame();
        // One frame into the flight the line still speaks of the player's own word. It changes by
        // the time the screen is idle.
        Assert.StartsWith("You played FIND ", _board.Stage.Text("LastMove"));
        _board.UntilIdle();
        Assert.DoesNotContain("FIND", _board.Stage.Text("LastMove"));
    }

    [Fact]
    public void Whoever_has_moved_again_on_another_device_while_his_word_is_shown_sees_that_move_and_can_go_on()
    {
        _board.PlayDown("REFINDS");
        // Nothing waits here on purpose: the answer and the move from the other device are both
        // made before the cheer for the first word is tapped away, so the screen has two moves to
        // catch up with.
        _board.Answer();
        _board.PlayElsewhere();
        _board.Stage.RunUntil(() => _board.Stage.Has("Tiles7"));
        _board.Settle();
        _board.Stage.Tap("Frame");
        _board.UntilIdle();
        var last = _board.Stage.Text("LastMove");
        Assert.StartsWith("You played ", last);
        Assert.DoesNotContain("REFINDS", last);
    }

    [Fact]
    public void The_menu_offers_what_the_player_can_do_while_it_lies_open()
    {
        _board.PlayDown("REFINDS");
        _board.UntilIdle();
        _board.Tap("More");
        // It is the opponent's turn, so there is nothing to pass. The answer brings the row, the
        // move from elsewhere takes it away again, and Resign stays throughout.
        Assert.False(_board.Stage.Has("Menu/Pass"));
        _board.Answer();
        _board.Stage.RunUntil(() => _board.Stage.Has("Menu/Pass"));
        _board.PlayElsewhere();
        _board.Stage.RunUntil(() => !_board.Stage.Has("Menu/Pass"));
        Assert.True(_board.Stage.Has("Menu/Resign"));
    }

    [Fact]
    public void Nothing_in_the_open_menu_moves_under_the_finger_as_the_opponent_answers()
    {
        string[] rows = ["Menu/Bag", "Menu/Resign", "Menu/KeepPlaying"];
        _board.PlayDown("REFINDS");
        _board.UntilIdle();
        _board.Tap("More");
        _board.Settle();
        // ToArray measures the heights now. A bare Select would run at the comparison and measure
        // the rows after the answer twice.
        var before = rows.Select(HeightOf).ToArray();
        _board.Answer();
        _board.Stage.RunUntil(() => _board.Stage.Has("Menu/Pass"));
        _board.Settle();
        Assert.Equal(before, rows.Select(HeightOf));

        // Rounding to hundredths keeps tiny float differences from counting as movement.
        float HeightOf(string row) => MathF.Round(_board.Stage.Find(row).Place.Position.Y, 2);
    }

    [Fact]
    public void A_finger_on_a_played_word_frames_it()
    {
        _board.PlayDown("REFINDS");
        _board.UntilIdle();
        _board.Stage.Put("Melded", finger: 0);
        _board.Stage.Run(0.3f);
        // The word was played downwards, so the finger frames that direction and not the other.
        Assert.Equal((true, false), (_board.Stage.Has("Melded/Down"), _board.Stage.Has("Melded/Across")));
        _board.Stage.Lift(finger: 0);
        Assert.False(_board.Stage.Has("Melded/Down"));
    }

    [Fact]
    public void Two_fingers_that_pull_at_a_played_word_ask_nothing_about_it()
    {
        _board.PlayDown("REFINDS");
        _board.UntilIdle();
        _board.Stage.UsesTouch = true;
        _board.Stage.Put("Melded", finger: 0);
        _board.Stage.Put("Melded", finger: 1);
        _board.Stage.Lift(finger: 1);
        _board.Stage.Lift(finger: 0);
        // The same 0.3 seconds that frame a word under one finger run here after both have lifted,
        // so a frame that came late would be seen.
        _board.Stage.Run(0.3f);
        Assert.False(_board.Stage.Has("Melded/Down"));
    }

    [Theory]
    [InlineData("HappyLemur")]
    [InlineData("WittyWhale999")]
    public void Names_that_the_game_gives_fit_beside_the_points(string name)
    {
        (_board.Game.Opponent!.Name, _board.Game.Opponent.Profile) = (name, null);
        // Opening the board again makes it show the name that was just set.
        _board.Open();
        _board.UntilIdle();
        Assert.Equal(name, _board.Stage.Text("Opponent/Name"));
        Assert.DoesNotContain(_board.Stage.CutTexts, text => text.Contains("Name", StringComparison.Ordinal));
    }

    [Fact]
    public void After_the_end_the_board_can_be_seen()
    {
        var stage = _board.Stage;
        _board.Tap("Swap");
        _board.GoBack();
        Assert.False(stage.Has("SwapChosen"));
        _board.Tap("More", "Resign", "Primary");
        stage.RunUntil(() => _board.IsOver);
        _board.Settle();
        // Nobody has moved.
        Assert.Equal(("You resigned", false), (stage.Text("Title"), stage.Has("BestWord")));

        // Going back closes the result but not the game: the board stays, with the outcome in its
        // line and a rematch on offer.
        _board.GoBack();
        Assert.False(_board.IsOver);
        Assert.Equal("You resigned", stage.Text("LastMove"));
        Assert.True(stage.Has("Main/Rematch"));
        // What has fallen off the rack doesn't come back.
        _board.Settle();
        Assert.All(stage.Find("RackTiles").Children, static tile => Assert.True(tile.Place.LocalPosition.Y < -500));
    }
}
