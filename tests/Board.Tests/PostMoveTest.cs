/*
 * Checks how the table shows what a move has earned. The first test plays a move with four small
 * features that write into one shared list, so the order of its entries is the order of showing.
 * PostMovePlace decides that order, lowest first, and a feature that throws is reported without
 * holding up those after it. The second test follows the points label while it counts up and is
 * disturbed.
 */
using System.Collections;
using System.Globalization;
using Brisko.Core.Util;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class PostMoveTest
{
    [Fact]
    public void What_a_move_earned_is_shown_one_after_the_other_also_when_a_step_fails()
    {
        var shown = new List<string>();
        // Added with places 30, 20, 15 and 10, the reverse of the order expected below, so the
        // order of adding can't be what counts.
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", features: table =>
            table
                .Add(_ => new Points(shown))
                .Add(_ => new Broken(shown))
                .Add(_ => new Nothing())
                .Add(_ => new Coins(shown))
        );
        _ = (board.Get<Points>(), board.Get<Broken>(), board.Get<Nothing>(), board.Get<Coins>());
        board.PlayBestMove();
        board.UntilIdle();
        // "coins end" before "broken" proves that a step waits for the end of the one before it.
        Assert.Equal(["coins", "coins end", "broken", "points", "points end"], shown);
        Assert.Contains("No picture", Assert.Single(board.Stage.TakeErrors()), StringComparison.Ordinal);
    }

    /// <summary>Such as when the opponent's picture comes meanwhile.</summary>
    [Fact]
    public void Points_count_up_whatever_else_changes_at_the_table()
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT");
        board.PlayBestMove();
        // The simulation has the full score at once, while the label still climbs towards it.
        var (shown, points) = (0, board.Simulation.LocalPlayerScore);
        board.Stage.RunUntil(() =>
        {
            GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(new HashSet<Pid>()));
            shown = int.Parse(board.Stage.Text("LocalPlayer/Points"), CultureInfo.InvariantCulture);
            return shown > 0;
        });
        // A label that jumped to its end at the event would show all the points and fail here.
        Assert.InRange(shown, 1, points - 1);
        board.UntilIdle();
        Assert.Equal($"{points}", board.Stage.Text("LocalPlayer/Points"));
    }

    private class Points(List<string> shown, string name = "points") : IPostMoveFeature
    {
        public virtual int PostMovePlace => 30;

        public virtual IEnumerator? ShowAfterMove(GameboardViewModel board)
        {
            shown.Add(name);
            yield return Wait.Seconds(0.5f);
            shown.Add($"{name} end");
        }
    }

    private sealed class Coins(List<string> shown) : Points(shown, "coins")
    {
        public override int PostMovePlace => 10;
    }

    private sealed class Broken(List<string> shown) : IPostMoveFeature
    {
        public int PostMovePlace => 20;

        public IEnumerator? ShowAfterMove(GameboardViewModel board)
        {
            shown.Add("broken");
            // Without a yield this is no iterator, so it throws in the call itself and not at the
            // first step.
            throw new InvalidOperationException("No picture");
        }
    }

    private sealed class Nothing : IPostMoveFeature
    {
        public int PostMovePlace => 15;

        public IEnumerator? ShowAfterMove(GameboardViewModel board) => null;
    }
}
