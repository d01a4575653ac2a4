/*
 * Counts the moves between a helper's upgrade offers while the test changes the schedule under it.
 * Both tests go through CountMoves, and the helper keeps its place in the schedule from one call
 * to the next.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests.Board;

public sealed class OfferScheduleTest : IDisposable
{
    private readonly TestApp _app;
    /// <summary>
    /// The helper reads this through a lambda, so a new value reaches the one that exists already.
    /// </summary>
    private int[]? _schedule = [2, 4, 6];

    public OfferScheduleTest() =>
        _app = new TestApp(table =>
            table.AddAllBelowFeatures().Add(root => new Helper(root.PowerupManager, _ => _schedule))
        );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void More_is_offered_later_each_time_and_soon_to_who_wants_it()
    {
        // After the last entry the schedule starts over. The sixth wait would be 6, but an upgrade
        // brings it back to 2.
        Assert.Equal([2, 4, 6, 2, 4], Enumerable.Range(0, 5).Select(_ => CountMoves()));
        _app.Get<Helper>().HandleUpgraded(GameType.Classic);
        Assert.Equal(2, CountMoves());
    }

    [Fact]
    public void A_schedule_that_has_got_shorter_or_empty_offers_at_its_end_or_never()
    {
        Assert.Equal([2, 4], [CountMoves(), CountMoves()]);
        _schedule = [1, 3];
        // Two offers were taken, and the new schedule has no third entry, so its last one counts.
        Assert.Equal(3, CountMoves());
        _schedule = [];
        Assert.Null(CountMoves());
        _schedule = null;
        Assert.Null(CountMoves());
    }

    /// <returns>Until the next offer.</returns>
    private int? CountMoves()
    {
        var helper = _app.Get<Helper>();
        for (var moves = 0; moves < 10; moves++)
        {
            if (helper.TakeUpgradeOffer(GameType.Classic))
                return moves;
            helper.CountMove(GameType.Classic);
        }
        return null;
    }

    private sealed class Helper(PowerupManager powerups, Func<GameType, int[]?> schedule)
        : HelperUIManager(PowerupType.WordClue, "", powerups, static () => true, schedule);
}
