using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

[Collection(nameof(ProcessWideState))]
public sealed class TimeToLiveTrackerTest : IDisposable
{
    private const int Freshness = 60;

    private readonly TurnedClock clock = new();
    private readonly TimeToLiveTracker inbox = new("inbox");

    public void Dispose() => clock.Dispose();

    [Fact]
    public void Data_is_fetched_again_when_it_is_older_than_it_may_be()
    {
        Assert.True(inbox.IsStale(Freshness));
        using (var fetch = inbox.StartTracker())
        {
            Assert.True(inbox.IsTrackingInProgress);
            Assert.False(inbox.IsStale(Freshness));
            clock.Advance(10);
            fetch.MarkSuccessful();
        }

        clock.Advance(Freshness);
        Assert.False(inbox.IsStale(Freshness));
        clock.Advance(1);
        Assert.True(inbox.IsStale(Freshness));
    }

    [Fact]
    public void A_fetch_that_failed_leaves_the_data_as_old_as_it_was()
    {
        inbox.MarkComplete();
        clock.Advance(Freshness + 1);

        inbox.StartTracker().Dispose();

        Assert.False(inbox.IsTrackingInProgress);
        Assert.True(inbox.IsStale(Freshness));
        Assert.False(inbox.IsStale(Freshness + 1));
    }

    [Fact]
    public void An_owner_who_knows_that_the_data_is_old_has_it_fetched_again()
    {
        inbox.MarkComplete();

        inbox.LastModelUpdateUnix = inbox.LastModelUpdateUnixPrevious = 0;
        Assert.True(inbox.IsStale(Freshness));

        inbox.StartTracker().Dispose();
        Assert.True(inbox.IsStale(Freshness));
    }
}
