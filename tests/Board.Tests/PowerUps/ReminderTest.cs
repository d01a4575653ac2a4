/*
 * Deals chosen racks and checks which helper the board recommends or introduces, and when. The
 * letters given to PlayedBoard begin with the player's rack, so each test can set up the need that
 * a reminder answers.
 */
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

public sealed class ReminderTest
{
    [Fact]
    public void Who_has_only_vowels_is_reminded_to_swap_some()
    {
        // Six vowels and a single N are enough for the reminder.
        using var board = new PlayedBoard("INAEOUA" + "FRIENDS");
        board.GetHelpers();
        Assert.True(board.Reminds<SwapPlusUIManager>());
        Assert.False(board.Reminds<WordRadarUIManager>());
    }

    [Fact]
    public void The_radar_is_taught_once_there_is_a_word_to_play_at()
    {
        const string Introduction = "HeatMapFtue";
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        // The helpers must count as unknown here, or there would be nothing left to introduce.
        board.GetHelpers(areKnown: false);
        Assert.False(board.IsDue(Introduction));
        board.PlayBestMove();
        board.UntilIdle();
        board.Answer();
        board.OpenForHelpers();
        Assert.True(board.IsDue(Introduction));
    }

    /// <param name="way">By the hint's button, or by the helper itself.</param>
    [Theory]
    [InlineData("Cta")]
    [InlineData("WordRadar")]
    public void Who_is_behind_is_reminded_to_look_for_a_good_word(string way)
    {
        using var board = new PlayedBoard("INSTARE" + "FRIENDS" + "DS");
        board.GetHelpers();
        Assert.False(board.Reminds<WordRadarUIManager>());
        // A short word of two cheap tiles, so that the opponent's answer puts the player behind.
        board.Lay("I", 7, 7);
        board.Lay("N", 8, 7);
        board.Tap("Play");
        board.UntilIdle();
        board.Answer();
        board.OpenForHelpers();
        Assert.True(board.Reminds<WordRadarUIManager>());
        Assert.False(board.Reminds<SwapPlusUIManager>());

        // The first reminder is left by going back, the second is followed.
        board.Remind<WordRadarUIManager>();
        board.GoBack();
        board.Settle();
        board.Remind<WordRadarUIManager>();
        // He reads it.
        board.Settle(seconds: 1);
        board.Use(way, TileColorStatus.WordRadar);
        // Two views, one dismissal and one click. Tapping the helper itself counts as a click just
        // as the hint's button does.
        Assert.Equal(
            (2, 1, 1),
            (
                board.Counted("view", "word_radar"),
                board.Counted("dismiss", "word_radar"),
                board.Counted("click", "word_radar")
            )
        );
    }
}
