/*
 * Lays words on a board and follows the meter that rates them: when it is offered, how far its bar
 * reaches, how it is hidden, and how its time runs out and is bought again. Most steps are taps on
 * named parts of the stage, and the first session is taken through StrengthOffer and Free.
 */
namespace Lexaloo.Tests.Board;

public sealed class WordMeterTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public WordMeterTest() => _board.GetHelpers();

    public void Dispose() => _board.Dispose();

    [Fact]
    public void A_meter_says_how_good_a_word_is_beside_the_best_one()
    {
        _board.LayIn();
        _board.Tap("StrengthOffer", "Free");
        _board.Settle(seconds: 4);
        var bar = _board.Stage.Find("StrengthBar").Box!;
        // The right anchor is the filled share of the bar: at most a tenth for this weak word, at
        // least 0.7 for the whole rack below.
        Assert.InRange(bar.AnchorMax.X, 0.01, 0.1);
        _board.Tap("TakeBack");
        Assert.False(_board.Stage.Has("StrengthBar"));
        // Columns 4 to 10 of row 7, so that the word covers the middle at 7, 7.
        foreach (var (letter, x) in "FRIENDS".Select(static (letter, i) => ($"{letter}", 4 + i)))
            _board.Lay(letter, x, 7);
        _board.Settle();
        // The box found earlier is read again, after the bar was hidden and shown.
        Assert.InRange(bar.AnchorMax.X, 0.7, 1);
    }

    [Fact]
    public void A_meter_is_offered_only_while_there_is_a_word_to_measure()
    {
        Assert.False(_board.IsDue("WordStrengthFtue"));
        _board.LayIn();
        Assert.True(_board.IsDue("WordStrengthFtue"));
        // Once played, the word no longer lies there to be measured.
        _board.Tap("Tools/Play");
        Assert.False(_board.IsDue("WordStrengthFtue"));
    }

    [Fact]
    public void A_meter_can_be_hidden_and_shown_again()
    {
        _board.LayIn();
        _board.Tap("StrengthOffer", "Free");
        _board.Tap("More", "Meter", "KeepPlaying");
        Assert.False(_board.Stage.Has("StrengthBar"));
        _board.Tap("More", "Meter", "KeepPlaying");
        Assert.True(_board.Stage.Has("StrengthBar"));
        // Meter hides the bar here, and the offer brings it back without another choice of how to
        // pay.
        _board.Tap("More", "Meter", "KeepPlaying", "StrengthOffer");
        Assert.True(_board.Stage.Has("StrengthBar"));
        _board.Tap("More", "Meter", "KeepPlaying", "TakeBack");
        _board.LayIn();
        // Switched on again with a word laid, but not announced as if it were new.
        _board.Tap("More", "Meter", "KeepPlaying");
        _board.Settle(seconds: 4);
        Assert.False(_board.Stage.HasText("Word meter on!"));
    }

    [Fact]
    public void Time_with_the_meter_costs_nothing_once_and_then_coins()
    {
        _board.LayIn();
        _board.Tap("StrengthOffer", "Free");
        Assert.True(_board.Stage.Has("StrengthBar"));
        // Twelve hours are enough to end the free session.
        _board.Skip(TimeSpan.FromHours(12));
        Assert.False(_board.Stage.Has("StrengthBar"));
        Assert.True(_board.Stage.HasText("Your time with the word meter is over. Want some more?"));
        Assert.Equal(1, _board.Counted("session_end", "pvp"));

        _board.Tap("Cta", "ForCoins", "Buy");
        _board.Until(() => _board.Stage.Has("StrengthBar"));
        // The new session costs 15 of the 100 coins.
        Assert.Equal(85, _board.Coins);
    }

    [Fact]
    public void Time_that_was_paid_without_an_answer_begins_with_the_next_tap()
    {
        _board.LayIn();
        _board.Tap("StrengthOffer", "Free");
        _board.Skip(TimeSpan.FromHours(12));
        _board.LoseReceipts();
        _board.Tap("Cta", "ForCoins", "Buy");
        _board.Until(() => _board.Coins == 85);
        _board.Settle();
        _board.GoBack();
        // The time was paid for but had not begun. Own starts it, and the balance stays at 85.
        _board.Tap("StrengthOffer", "Own");
        Assert.Equal((true, 85), (_board.Stage.Has("StrengthBar"), _board.Coins));
    }
}
