/*
 * Checks how TimeUtil turns dates into Unix time and back, and that its current time follows a
 * replaced clock. Dates outside the calendar become its nearest end and leave a message, which
 * RecordedLog catches.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class TimeUtilTest
{
    [Theory]
    [InlineData("1970-01-01T00:00:00.9990000", 0, 999)]
    [InlineData("1969-12-31T23:59:59.5000000", 0, -500)]
    [InlineData("2026-01-01T00:00:00.0000000", 1767225600, 1767225600000)]
    public void Dates_become_unix_time_rounded_towards_the_epoch(string date, long seconds, long milliseconds)
    {
        // The texts name no zone, so the date is marked as UTC without shifting its hours.
        var utc = DateTime.SpecifyKind(DateTime.Parse(date), DateTimeKind.Utc);

        Assert.Equal(seconds, TimeUtil.DateTimeToTimestamp(utc));
        Assert.Equal(milliseconds, TimeUtil.DateTimeToMillisecondsTimeStampAsLong(utc));
    }

    /// <summary>
    /// Halves round away from zero: 1.5 gives 2 ms, -1.5 gives -2 ms. 253402300799999 is the last
    /// millisecond of the year 9999, and one more is cut to the maximum. From 922337203685477 on,
    /// ten thousand ticks for each millisecond come to the end of a long, so another check answers
    /// first.
    /// </summary>
    [Theory]
    [InlineData(0, "1970-01-01T00:00:00.0000000Z", null)]
    [InlineData(1.5, "1970-01-01T00:00:00.0020000Z", null)]
    [InlineData(-1.5, "1969-12-31T23:59:59.9980000Z", null)]
    [InlineData(253402300799999, "9999-12-31T23:59:59.9990000Z", null)]
    [InlineData(253402300800000, "9999-12-31T23:59:59.9999999Z", "timestamp max ticks")]
    [InlineData(922337203685477, "9999-12-31T23:59:59.9999999Z", "timestamp max ms")]
    [InlineData(-62135596800001, "0001-01-01T00:00:00.0000000Z", "timestamp min ms")]
    [InlineData(double.PositiveInfinity, "9999-12-31T23:59:59.9999999Z", "timestamp max ms")]
    public void Unix_time_becomes_a_date_within_the_calendar(double milliseconds, string date, string? failedCheck)
    {
        using var log = new RecordedLog();

        Assert.Equal(date, TimeUtil.MillisecondsTimestampToDateTime(milliseconds).ToString("O"));

        // Where no check should fail the log has to be empty, since EndsWith throws on null as
        // soon as there is a text.
        Assert.Equal(failedCheck != null, log.Texts.Any(text => text.EndsWith(failedCheck!, StringComparison.Ordinal)));
    }

    [Fact]
    public void The_clock_can_be_replaced()
    {
        var time = new ManualTime();
        TimeUtil.Clock = time;
        var start = TimeUtil.CurrentTimestamp();
        var startTime = TimeUtil.CurrentTime;

        time.Advance(TimeSpan.FromSeconds(90));

        Assert.Equal(start + 90, TimeUtil.CurrentTimestamp());
        Assert.Equal(startTime + 90, TimeUtil.CurrentTime);
    }
}
