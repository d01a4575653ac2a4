using Lexaloo.Common.Localisation;

namespace Lexaloo.Tests.Localisation;

public class LocTimeUtilsTest
{
    [Theory]
    [InlineData("en_US", "1d 1h", "1h 1m 1s", "1 day", "2 hours", "March 1, 2026")]
    [InlineData("de_DE", "1 T. 1 Std.", "1 Std. 1 Min. 1 Sek.", "1 Tag", "2 Stunden", "März 1, 2026")]
    [InlineData("es_ES", "1 d 1 h", "1 h 1 min 1 s", "1 día", "2 horas", "Marzo 1, 2026")]
    [InlineData("fr_FR", "1 j 1 h", "1 h 1 min 1 s", "1 jour", "2 heures", "Mars 1, 2026")]
    [InlineData("it_IT", "1 g 1 h", "1 h 1 min 1 s", "1 giorno", "2 ore", "Marzo 1, 2026")]
    [InlineData("pt_BR", "1 d 1 h", "1 h 1 min 1 s", "1 dia", "2 horas", "Março 1, 2026")]
    public void Durations_and_dates_are_told_in_every_language(
        string locale,
        string dayAndMore,
        string hourAndMore,
        string day,
        string twoHours,
        string date
    )
    {
        using var app = new RunningApp(locale);

        Assert.Equal(dayAndMore, LocTimeUtils.SecondsAsFormattedString(90_061, 2));
        Assert.Equal(hourAndMore, LocTimeUtils.SecondsAsFormattedString(3_661, 3));
        Assert.Equal(day, LocTimeUtils.GetLocalizedTimeIntervalText(90_061, isCapitalized: false));
        Assert.Equal(twoHours, LocTimeUtils.GetLocalizedTimeIntervalText(7_200, isCapitalized: false));
        Assert.Equal(
            date,
            LocTimeUtils.GetLocalizedDateTime("2026-03-01T10:00:00", LocTimeUtils.MonthDayMinFormatString)
        );
    }

    [Theory]
    [InlineData("en_US", "2 days")]
    [InlineData("de_DE", "2 Tagen")]
    public void A_duration_after_a_preposition_has_a_case_of_its_own(string locale, string twoDays)
    {
        using var app = new RunningApp(locale);

        Assert.Equal(twoDays, LocTimeUtils.GetTimeIntervalTextAfterPreposition(2 * 86_400));
    }

    [Theory]
    [InlineData("en_US", "March 1, 2026", "Mar 1, 2026")]
    [InlineData("de_DE", "1. März 2026", "1. März 2026")]
    [InlineData("es_ES", "1 de marzo de 2026", "1 de mar de 2026")]
    public void Each_language_writes_dates_in_its_own_way(string locale, string date, string shortDate)
    {
        using var app = new RunningApp(locale);

        Assert.Equal(date, LocTimeUtils.GetLocalizedDate(new(2026, 3, 1)));
        Assert.Equal(shortDate, LocTimeUtils.GetLocalizedDate(new(2026, 3, 1), isShort: true));
    }

    [Theory]
    [InlineData(59, 1, "TimeSpan_S")]
    [InlineData(60, 2, "TimeSpan_M")]
    [InlineData(3_600, 2, "TimeSpan_H")]
    [InlineData(3_661, 3, "TimeSpan_HMS")]
    [InlineData(86_460, 2, "TimeSpan_D")]
    [InlineData(86_460, 3, "TimeSpan_DM")]
    [InlineData(90_061, 9, "TimeSpan_DHMS")]
    [InlineData(long.MaxValue, 1, "TimeSpan_D")]
    public void A_unit_that_is_zero_takes_its_place_but_is_not_told(double seconds, int partLimit, string key)
    {
        using var app = new RunningApp("en_US") { Translator = new KeyTranslator() };

        Assert.Equal(key, LocTimeUtils.SecondsAsFormattedString(seconds, partLimit));
    }

    [Fact]
    public void Time_that_has_run_out_is_no_time()
    {
        using var app = new RunningApp("en_US");

        Assert.Equal("0s", LocTimeUtils.SecondsAsFormattedString(0, 2));
        Assert.Equal("0s", LocTimeUtils.SecondsAsFormattedString(-5, 2));
        Assert.Equal("", LocTimeUtils.GetLocalizedTimeIntervalText(0.9, isCapitalized: false));
        Assert.Equal("00:00:00", LocTimeUtils.GetCountDownTimeText(-5));
        Assert.Equal("01:01:01", LocTimeUtils.GetCountDownTimeText(90_061));
        Assert.Equal("soon", LocTimeUtils.GetLocalizedDateTime("soon", "d"));
    }
}
