using Lexaloo.Simulation.WordWheel;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.WordWheel;

public class WordWheelStateTest
{
    [Fact]
    public void Words_fill_their_squares_and_those_beyond_the_grid_earn_a_letter()
    {
        var state = Make();
        Assert.Equal("CATS", state.Letters);
        Assert.Equal(8, state.Cells.Count);
        (string Word, WheelMoveStatus Status, int Filled)[] moves =
        [
            ("CA", WheelMoveStatus.Short, 0),
            ("CAT", WheelMoveStatus.OnBoard, 3),
            ("CAT", WheelMoveStatus.Repeat, 3),
            ("ACT", WheelMoveStatus.Bonus, 3),
            ("TCA", WheelMoveStatus.Invalid, 3),
            // Counts as a word, but the wheel lacks its letters.
            ("COAT", WheelMoveStatus.Invalid, 3),
            ("CATS", WheelMoveStatus.OnBoard, 6),
            ("SAT", WheelMoveStatus.OnBoard, 8),
        ];
        foreach (var (word, status, filled) in moves)
            Assert.Equal((word, status, filled), (word, state.Play(word), state.Filled.Count));
        Assert.True(state.IsComplete);
        Assert.Equal(["ACT"], state.BonusWords);
    }

    [Fact]
    public void Letters_that_nobody_earned_and_moves_that_nobody_can_read_are_left_out()
    {
        var moves = JArray.Parse(
            """["ACT", {"x":0,"y":0}, {"x":1,"y":0}, 7, null, {"x":"a"}, {"x":9,"y":9}, "DOG", "SAT"]"""
        );
        var state = Make();
        var kept = state.Replay(moves, static () => false);
        Assert.Equal("""["ACT",{"x":0,"y":0},"SAT"]""", kept.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal(4, Make().Replay(moves, static () => true).Count);
    }

    private static WordWheelState Make() =>
        new(
            [new("CATS", 0, 0, IsAcross: true), new("CAT", 0, 0, IsAcross: false), new("SAT", 3, 0, IsAcross: false)],
            static word => word is "ACT" or "COAT"
        );
}
