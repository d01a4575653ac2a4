using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.Tests.Time;

public sealed class TimeUtilsTest
{
    private readonly TurnedClock _clock = new();

    [Fact]
    public void The_server_clock_follows_the_last_answer_and_then_the_device()
    {
        _clock.Turn("2026-05-01T12:01:30Z");
        TimeUtils.ShouldRevalidateClientServerOffset = true;

        TimeUtils.ProcessServerDate(Utc("2026-05-01T12:00:00"));
        Assert.False(TimeUtils.ShouldRevalidateClientServerOffset);
        Assert.Equal(90_000, TimeUtils.ClientServerOffsetMS.Value);
        _clock.Advance(10.5);

        Assert.Equal(Utc("2026-05-01T12:00:10.5"), TimeUtils.ServerDateTime());
        Assert.Equal(TimeUtils.ClientUnix() - 90, TimeUtils.ServerUnix());
        Assert.Equal(2_500, TimeUtils.MillisUntil(TimeUtils.ServerUnixMS() + 2_500));
        Assert.Equal(0, TimeUtils.MillisUntil(TimeUtils.ServerUnixMS() - 1));
    }

    [Theory]
    [InlineData("2026-03-08T07:59:59Z", "2026-03-07 23:59:59", "2026-03-07T08:00Z")]
    [InlineData("2026-03-08T08:00:00Z", "2026-03-08 00:00:00", "2026-03-08T08:00Z")]
    // The hour after two is skipped: this day has 23 hours.
    [InlineData("2026-03-08T10:00:00Z", "2026-03-08 03:00:00", "2026-03-08T08:00Z")]
    [InlineData("2026-03-09T06:59:59Z", "2026-03-08 23:59:59", "2026-03-08T08:00Z")]
    [InlineData("2026-03-09T07:00:00Z", "2026-03-09 00:00:00", "2026-03-09T07:00Z")]
    // The hour after one comes twice: this day has 25.
    [InlineData("2026-11-01T08:30:00Z", "2026-11-01 01:30:00", "2026-11-01T07:00Z")]
    [InlineData("2026-11-01T09:30:00Z", "2026-11-01 01:30:00", "2026-11-01T07:00Z")]
    [InlineData("2026-11-02T07:59:59Z", "2026-11-01 23:59:59", "2026-11-01T07:00Z")]
    [InlineData("2026-11-02T08:00:00Z", "2026-11-02 00:00:00", "2026-11-02T08:00Z")]
    public void Days_of_the_game_begin_at_midnight_in_the_Pacific(string now, string pacific, string midnight)
    {
        _clock.Turn(now);

        Assert.Equal(pacific, TimeUtils.PstDateTime().ToString("yyyy-MM-dd HH:mm:ss"));
        Assert.Equal(midnight, TimeUtils.PstMidnightUtc().ToString("yyyy-MM-ddTHH:mmK"));
        Assert.Equal(DateTimeOffset.Parse(midnight).ToUnixTimeMilliseconds(), TimeUtils.PstMidnightUtcMS());
    }

    [Fact]
    public void An_hour_that_the_clocks_skip_counts_in_winter_time() =>
        Assert.Equal(
            Utc("2026-03-08T10:30:00"),
            TimeUtils.PstDateTimeAsUtcDateTime(new DateTime(2026, 3, 8, 2, 30, 0))
        );

    [Fact]
    public void The_calendar_is_the_servers()
    {
        _clock.Turn("2028-03-01T00:30Z");
        TimeUtils.ProcessServerDate(Utc("2028-02-29T23:30:00"));

        Assert.Equal((29, 29), (TimeUtils.GetCalendarDay(), TimeUtils.GetDaysInMonth()));
        Assert.True(TimeUtils.IsToday(Utc("2028-02-29T01:00:00")));
        Assert.False(TimeUtils.IsToday(Utc("2028-03-01T00:30:00")));
        Assert.Equal("2028-03-01T00:00:00", TimeUtils.MidnightNextDay(TimeUtils.ServerDateTime()).ToString("s"));
    }

    [Theory]
    [InlineData("00:00", "morning")]
    [InlineData("11:59", "morning")]
    [InlineData("12:00", "afternoon")]
    [InlineData("16:59", "afternoon")]
    [InlineData("17:00", "evening")]
    [InlineData("23:59", "evening")]
    public void A_day_has_three_parts(string time, string part)
    {
        _clock.Turn($"2026-05-01T{time}Z");

        Assert.Equal(
            (part == "morning", part == "afternoon", part == "evening"),
            (TimeUtils.IsMorning(false), TimeUtils.IsAfternoon(false), TimeUtils.IsEvening(false))
        );
    }

    [Theory]
    [InlineData(" 42 ", 42L)]
    [InlineData("2023-11-14T22:13:20Z", 1700000000L)]
    [InlineData("Tue, 14 Nov 2023 22:13:20 GMT", 1700000000L)]
    [InlineData("", null)]
    [InlineData(null, null)]
    [InlineData("tomorrow", null)]
    public void A_timestamp_is_a_number_or_a_date(string? text, long? seconds)
    {
        using var log = new RecordedLog();

        Assert.Equal(seconds is not null, TimeUtils.TryParseTimestamp(text, out var value));

        Assert.Equal(seconds ?? 0, value);
        Assert.Equal(text == "tomorrow" ? ["Failed to parse string as timestamp: tomorrow"] : [], log.Texts);
    }

    [Fact]
    public void Dates_are_read_as_the_device_writes_them()
    {
        var previous = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            Assert.True(TimeUtils.TryParseTimestampMS("14.11.2023 22:13:20 GMT", out var value));
            Assert.Equal(1700000000000, value);
            Assert.False(TimeUtils.TryParseTimestampMS("tomorrow", out value));
            Assert.Equal(0, value);
        }
        finally
        {
            CultureInfo.CurrentCulture = previous;
        }
    }

    [Fact]
    public void Intervals_are_exact_to_the_second_whatever_the_year()
    {
        _clock.Turn("2026-05-01T12:00:07Z");

        Assert.Equal(1777636807, TimeUtils.SecondsFromEpoch(TimeUtils.ClientDateTime()));
        Assert.Equal(7, TimeUtils.TimeIntervalSinceDate(1777636800));
        Assert.Equal(7000, TimeUtils.TimeIntervalSinceDateMS(1777636800000));
        Assert.Equal(1.5f, TimeUtils.TimeInterval(1777636801500, 1777636800000));
        Assert.False(TimeUtils.HasNearbyTimestampInList([100], 105, 5));
        Assert.True(TimeUtils.HasNearbyTimestampInList([100], 105, 6));
        Assert.Equal("01:02", TimeUtils.SecondsToTimeSpanString(90_125, @"hh\:mm"));
    }

    private static DateTime Utc(string date) => DateTime.SpecifyKind(DateTime.Parse(date), DateTimeKind.Utc);
}
