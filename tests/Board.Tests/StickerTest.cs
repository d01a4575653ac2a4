/*
 * Plays through the stickers that go with words: choosing one, sending it, seeing the opponent's
 * and being reminded to take one. The constructor gives each test a fresh board with stickers
 * added, and Dispose ends it. Tests stage or play a word, let time pass with Settle, UntilIdle or
 * RunUntil, and then look objects up by path. Two objects matter most: Shown, the sticker that
 * plays and goes, and Bubble, the one that stays on the board. Which of them is there at which
 * moment is what the tests compare.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;

namespace Lexaloo.Tests.Board;

public sealed class StickerTest : IDisposable
{
    /// <summary>
    /// The drawer's cell for the sticker that a move records as "sticker_turtle". The reminder
    /// offers the same sticker in another cell, StickerCellLarge_04.
    /// </summary>
    private const string Turtle = "StickerCell_22";
    private const string Bubble = "Widgets/Sticker";
    private const string Shown = "StickerDialog/Panel";

    private const string Reminder = "StickersReminderDrawer/Panel";

    /// <summary>
    /// The first seven letters are the player's rack, so I, N and F can be laid by name.
    /// </summary>
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public StickerTest() => _board.GetStickers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_sticker_goes_with_a_word_and_only_with_one()
    {
        var stage = _board.Stage;
        // No word is staged yet, so the tap on a cell brings the warning instead of a choice.
        _board.Tap("Stickers", Turtle);
        Assert.True(stage.Has("StickersDrawer/Warning"));
        _board.GoBack();

        _board.Lay("I", 7, 7);
        _board.Lay("N", 8, 7);
        Choose(Turtle);
        Assert.True(stage.Has(Bubble));
        // F turns IN into INF, and the bubble goes with the word it belonged to.
        _board.Lay("F", 9, 7);
        Assert.False(stage.Has(Bubble));

        _board.Tap("TakeBack");
        _board.Lay("I", 7, 7);
        _board.Lay("N", 8, 7);
        Choose(Turtle);
        stage.Tap("Play");
        _board.Settle();
        Assert.False(stage.Has(Shown));
        _board.UntilIdle();
        Assert.Equal("sticker_turtle", _board.Simulation.LastTurnMoveHistory!.StickerIdentifier);
        Assert.True(stage.Has(Bubble));
    }

    [Fact]
    public void The_opponents_sticker_comes_after_his_word_and_again_by_a_tap()
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        // Both waits are needed. Shown isn't there yet when the answer arrives, so waiting just
        // for its absence would end at once, before the sticker had played.
        stage.RunUntil(() => stage.Has(Shown));
        Assert.False(stage.Has(Bubble));
        stage.RunUntil(() => !stage.Has(Shown));
        _board.Settle();

        _board.Tap(Bubble);
        Assert.True(stage.Has(Shown));
        _board.Tap(Shown);
        Assert.False(stage.Has(Shown));
        Assert.True(stage.Has(Bubble));
    }

    /// <param name="isMuted">Otherwise the player has switched off all that others write.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_wants_to_read_nothing_of_the_opponent_sees_his_word_alone(bool isMuted)
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        stage.RunUntil(() => stage.Has(Shown));
        stage.RunUntil(() => !stage.Has(Shown));
        _board.Settle();
        Assert.True(stage.Has(Bubble));

        if (isMuted)
            _ = ModelRoot.Instance!.ConversationManager.MuteConversation(_board.Game.Opponent!.BriskoAccountId);
        else
            ModelRoot.Instance!.SettingsManager.SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        // The bubble of the first answer is already on the board, so the setting has to remove
        // that one as well as hold back the next.
        _board.Settle();
        Assert.False(stage.Has(Bubble));
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        _board.UntilIdle();
        _board.Settle();
        // The turn is back with the player, which proves that the second answer did arrive.
        // Without this the missing sticker would prove nothing.
        Assert.True(_board.Simulation.IsLocalPlayersTurn);
        Assert.False(stage.Has(Shown) || stage.Has(Bubble));
    }

    [Fact]
    public void It_comes_also_to_who_lays_tiles_while_the_opponents_word_flies_in()
    {
        var stage = _board.Stage;
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        stage.RunUntil(() => _board.Screen.CurrentState == GameboardUIState.AnimatingOpponentMove);
        // Any letter will do, as the tile needn't form a word; it just has to be staged while the
        // opponent's move is still flying in.
        _board.Lay($"{_board.Rack[0]}", 0, 0);
        stage.RunUntil(() => stage.Has(Shown));
        stage.RunUntil(() => !stage.Has(Shown));
        _board.Settle();
        Assert.False(stage.Has(Bubble));
    }

    [Fact]
    public void The_letters_of_a_word_that_goes_down_can_be_read_beside_it()
    {
        _board.Lay("I", 7, 7);
        _board.Lay("N", 7, 8);
        Choose(Turtle);
        var bubble = _board.Stage.Find(Bubble).Box!;
        // Each letter's place is converted into the bubble's own space, so it can be compared with
        // the bubble's area directly. The word stands in column 7, rows 7 and 8.
        for (var y = 7; y <= 8; y++)
        {
            var letter = bubble.ToLocal(_board.Screen.Board!.GetWorldPositionForCoord(new(7, y)));
            Assert.False(bubble.Area.Contains(new(letter.X, letter.Y)));
        }
    }

    /// <param name="leaves">The player goes away while it plays, and comes back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_sticker_of_the_word_that_ends_the_game_comes_before_the_result(bool leaves)
    {
        var stage = _board.Stage;
        // The two moves are the player's word and the answer, so the game ends with the very word
        // that brings the sticker.
        _board.EndAfter(2);
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        stage.RunUntil(() => stage.Has(Shown));
        Assert.False(_board.IsOver || stage.Has(Bubble));
        // Opening the board again in the middle of the sticker must neither keep the result from
        // coming nor leave the sticker lying there.
        if (leaves)
            _board.Open();
        stage.RunUntil(() => _board.IsOver);
        Assert.False(stage.Has(Shown));
    }

    [Fact]
    public void A_good_word_is_offered_one_and_goes_on_by_itself()
    {
        _board.GetExperienced();
        _board.PlayBestMove();
        _board.Settle();
        Assert.True(_board.Stage.Has(Reminder));
        // The word is held back while the reminder is open: it is still the player's turn. Ten
        // seconds without a tap then close the drawer and send the word.
        Assert.True(_board.Simulation.IsLocalPlayersTurn);
        _board.Settle(seconds: 10);
        Assert.False(_board.Stage.Has(Reminder));
        Assert.False(_board.Simulation.IsLocalPlayersTurn);

        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        _board.PlayBestMove();
        _board.Settle();
        // The next good word isn't stopped by a second reminder.
        Assert.False(_board.Stage.Has(Reminder));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_good_word_is_played_though_its_player_closes_the_game_meanwhile(bool hasChosenSticker)
    {
        _board.GetExperienced();
        _board.PlayBestMove();
        _board.Settle();
        Assert.True(_board.Stage.Has(Reminder));
        if (hasChosenSticker)
        {
            _board.Stage.Tap("StickerCellLarge_04");
            // Half a second after the choice the word is still unsent, so the pause below falls
            // between choosing and sending.
            _board.Stage.Run(0.5f);
            Assert.True(_board.Simulation.IsLocalPlayersTurn);
        }
        ModelRoot.Instance!.Plenk.Get<IApplicationLifecycleProducer>().Pause(true);
        // No frame runs between the pause and this check, so the word has to be sent within the
        // call.
        Assert.False(_board.Simulation.IsLocalPlayersTurn);
    }

    [Fact]
    public void A_good_word_goes_on_with_the_sticker_that_was_offered()
    {
        _board.GetExperienced();
        _board.PlayBestMove();
        _board.Settle();
        _board.Stage.Tap("StickerCellLarge_04");
        _board.Stage.RunUntil(() => !_board.Simulation.IsLocalPlayersTurn);
        Assert.Equal("sticker_turtle", _board.Simulation.LastTurnMoveHistory!.StickerIdentifier);
    }

    [Fact]
    public void What_goes_on_with_a_sticker_is_the_word_on_this_board_and_none_left_on_an_earlier_one()
    {
        _board.GetExperienced();
        _board.LayIn();
        _board.Open();
        _board.UntilIdle();
        _board.Settle();
        _board.TidyUp();
        _board.PlayBestMove();
        _board.Settle();
        // Read while the new word is staged. The played move has the same score if this word went
        // out, and not the one staged before the board was opened again.
        var points = _board.Screen.GameboardState!.GetStagedMoveScore();
        _board.Stage.Tap("StickerCellLarge_04");
        _board.Stage.RunUntil(() => !_board.Simulation.IsLocalPlayersTurn);
        Assert.Equal(points, _board.Simulation.LastTurnMoveHistory!.Score);
    }

    [Fact]
    public void Who_takes_none_at_the_first_time_is_not_told_to_play_it()
    {
        var stage = _board.Stage;
        _board.Get<StickersUIManager>().ShowFtue();
        _board.Settle();
        _board.GoBack();
        _board.LayIn();
        _board.Tap("Stickers");
        Assert.True(stage.HasText("Choose one. It goes with your word."));
        _board.GoBack();
        _board.GoBack();
        stage.Tap("Play");
        _board.UntilIdle();
        _board.Answer("sticker_turtle");
        stage.RunUntil(() => stage.Has(Shown));
        stage.RunUntil(() => !stage.Has(Shown));
        _board.Settle();
        // Checked after the opponent's sticker has played, so a prompt that came along with that
        // one would be caught too.
        Assert.False(stage.HasText("Now play your word with its sticker."));
    }

    /// <summary>
    /// Needs a staged word, or the drawer merely warns. It returns once no sticker is playing and
    /// the board has settled, so callers can look for the bubble straight away.
    /// </summary>
    private void Choose(string sticker)
    {
        _board.Tap("Stickers", sticker);
        _board.Stage.RunUntil(() => !_board.Stage.Has(Shown));
        _board.Settle();
    }
}
