using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

public sealed class TimeToLiveTrackerTest
{
    private const int Freshness = 60;

    private readonly TurnedClock _clock = new();
    private readonly TimeToLiveTracker _inbox = new("inbox");

    [Fact]
    public void Data_is_fetched_again_when_it_is_older_than_it_may_be()
    {
        Assert.True(_inbox.IsStale(Freshness));
        using (var fetch = _inbox.StartTracker())
        {
            Assert.True(_inbox.IsTrackingInProgress);
            Assert.False(_inbox.IsStale(Freshness));
            _clock.Advance(10);
            fetch.MarkSuccessful();
        }

        _clock.Advance(Freshness);
        Assert.False(_inbox.IsStale(Freshness));
        _clock.Advance(1);
        Assert.True(_inbox.IsStale(Freshness));
    }

    [Fact]
    public void A_fetch_that_failed_leaves_the_data_as_old_as_it_was()
    {
        _inbox.MarkComplete();
        _clock.Advance(Freshness + 1);

        _inbox.StartTracker().Dispose();

        Assert.False(_inbox.IsTrackingInProgress);
        Assert.True(_inbox.IsStale(Freshness));
        Assert.False(_inbox.IsStale(Freshness + 1));
    }

    [Fact]
    public void An_owner_who_knows_that_the_data_is_old_has_it_fetched_again()
    {
        _inbox.MarkComplete();

        _inbox.LastModelUpdateUnix = _inbox.LastModelUpdateUnixPrevious = 0;
        Assert.True(_inbox.IsStale(Freshness));

        _inbox.StartTracker().Dispose();
        Assert.True(_inbox.IsStale(Freshness));
    }
}
