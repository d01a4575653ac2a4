using System.Globalization;
using Brisko.Content.QLocalization;

namespace Lexaloo.Common.Localisation;

/// <summary>Durations and dates in the current language. A duration below a second counts as none.</summary>
public static class LocTimeUtils
{
    public const string DaysReplacement = "days";

    /// <summary>Not every language shortens its days to a letter.</summary>
    public const string DayUnitReplacement = "dayUnit";
    public const string HoursReplacement = "hours";
    public const string MinutesReplacement = "minutes";
    public const string SecondsReplacement = "seconds";
    public const string CountReplacement = "count";
    public const string UnitReplacement = "unit";

    /// <summary>A date as "May 1, 2026".</summary>
    public const string MonthDayMinFormatString = "MMMM d, yyyy";

    /// <summary>By the units of a text: 1 for its seconds, 2 for its minutes, 4 for its hours and 8 for its days.</summary>
    private static readonly LocKey?[] SecondsAsFormattedStringLocKeys =
    [
        null,
        LocTime.ShortTimeSpan_S,
        LocTime.ShortTimeSpan_M,
        LocTime.ShortTimeSpan_MS,
        LocTime.ShortTimeSpan_H,
        LocTime.ShortTimeSpan_HS,
        LocTime.ShortTimeSpan_HM,
        LocTime.ShortTimeSpan_HMS,
        LocTime.ShortTimeSpan_D,
        LocTime.ShortTimeSpan_DS,
        LocTime.ShortTimeSpan_DM,
        LocTime.ShortTimeSpan_DMS,
        LocTime.ShortTimeSpan_DH,
        LocTime.ShortTimeSpan_DHS,
        LocTime.ShortTimeSpan_DHM,
        LocTime.ShortTimeSpan_DHMS,
    ];

    private static readonly LocKey[] Tokens = [LocTime.Token_S, LocTime.Token_M, LocTime.Token_H, LocTime.Token_D];

    /// <summary>German has "2 Tage", but "vor 2 Tagen".</summary>
    private static readonly LocKey[] TokensAfterPreposition =
    [
        LocTime.Token_S,
        LocTime.Token_M,
        LocTime.Token_H,
        LocTime.TokenAfterPreposition_D,
    ];

    private static readonly LocKey[] CapitalizedTokens =
    [
        LocTime.CapitalizedToken_S,
        LocTime.CapitalizedToken_M,
        LocTime.CapitalizedToken_H,
        LocTime.CapitalizedToken_D,
    ];

    // Timers write their texts every second: each kind of text has one map for all, which is its own lock.
    private static readonly Dictionary<string, object?> TimePartReplacements = new(5);
    private static readonly Dictionary<string, object?> TokenizedReplacements = new(2);

    private static ITranslator? Translator => LocUtils.Packages?.Translator;

    /// <summary>The duration in its largest unit and those below it.</summary>
    /// <param name="partLimit">How many units may follow each other, those that are 0 and left out included.</param>
    public static string? SecondsAsFormattedString(double timeInSeconds, int partLimit)
    {
        if (timeInSeconds < 1 || partLimit < 1)
            return Translator.T(LocTime.ShortTimeSpan_S, 0);

        var time = DurationOf(timeInSeconds);
        var key = SecondsAsFormattedStringLocKeys[UnitsOf(time, partLimit)];
        lock (TimePartReplacements)
        {
            TimePartReplacements[DaysReplacement] = time.Days;
            TimePartReplacements[DayUnitReplacement] = Translator.TK(LocTime.ShortToken_D, time.Days);
            TimePartReplacements[HoursReplacement] = time.Hours;
            TimePartReplacements[MinutesReplacement] = time.Minutes;
            TimePartReplacements[SecondsReplacement] = time.Seconds;
            return Translator.TNamed(key, TimePartReplacements);
        }
    }

    /// <summary>The duration in its largest unit alone, as "2 hours"; nothing where there is none.</summary>
    public static string GetLocalizedTimeIntervalText(double timeLeftInSeconds, bool isCapitalized) =>
        WriteLargestUnit(timeLeftInSeconds, isCapitalized ? CapitalizedTokens : Tokens);

    /// <summary>The same for a text in which it follows a preposition, as in "ago", "in" and "after".</summary>
    /// <param name="partLimit">2 for "3 hours 59 minutes".</param>
    public static string GetTimeIntervalTextAfterPreposition(double timeInSeconds, int partLimit = 1) =>
        WriteLargestUnit(timeInSeconds, TokensAfterPreposition, partLimit);

    /// <summary>Hours, minutes and seconds, without the days.</summary>
    public static string GetCountDownTimeText(double timeLeftInSeconds) =>
        DurationOf(timeLeftInSeconds).ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    /// <param name="dateTimeString">A date of the back end. What is none is returned as it is.</param>
    public static string GetLocalizedDateTime(string dateTimeString, string format)
    {
        if (!DateTime.TryParse(dateTimeString, CultureInfo.InvariantCulture, out var date))
            return dateTimeString;
        var text = date.ToString(format, LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture);
        return CultureInfo.InvariantCulture.TextInfo.ToTitleCase(text);
    }

    /// <summary>As "May 1, 2026" and "1. Mai 2026".</summary>
    /// <param name="isShort">The month is shortened.</param>
    public static string GetLocalizedDate(DateTime date, bool isShort = false)
    {
        var culture = LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture ?? CultureInfo.InvariantCulture;
        var withoutWeekday = culture.DateTimeFormat.LongDatePattern.Replace("dddd", "").Trim(' ', ',');
        return date.ToString(isShort ? withoutWeekday.Replace("MMMM", "MMM") : withoutWeekday, culture);
    }

    private static string WriteLargestUnit(double timeInSeconds, LocKey[] tokens, int partLimit = 1)
    {
        if (timeInSeconds < 1 || Translator is not { } translator)
            return "";

        var time = DurationOf(timeInSeconds);
        var unit = LargestUnitOf(time);
        var text = Write(translator, time, unit, tokens);
        for (var part = 1; part < partLimit && unit-- > TimePart.Seconds; part++)
        {
            if (time.GetTimePartValue(unit) > 0)
                text += " " + Write(translator, time, unit, tokens);
        }
        return text;
    }

    private static string Write(ITranslator translator, TimeSpan time, TimePart unit, LocKey[] tokens)
    {
        var count = time.GetTimePartValue(unit);
        lock (TokenizedReplacements)
        {
            TokenizedReplacements[CountReplacement] = count;
            TokenizedReplacements[UnitReplacement] = translator.TK(tokens[(int)unit], count);
            return translator.TNamed(LocTime.TokenizedTimeSpan, TokenizedReplacements) ?? "";
        }
    }

    private static TimeSpan DurationOf(double seconds) => new((long)(Math.Max(seconds, 0) * TimeSpan.TicksPerSecond));

    private static TimePart LargestUnitOf(TimeSpan time)
    {
        var unit = TimePart.Days;
        while (unit > TimePart.Seconds && time.GetTimePartValue(unit) == 0)
            unit--;
        return unit;
    }

    private static int UnitsOf(TimeSpan time, int partLimit)
    {
        var units = 0;
        var largest = LargestUnitOf(time);
        for (var unit = largest; unit >= TimePart.Seconds && largest - unit < partLimit; unit--)
        {
            if (time.GetTimePartValue(unit) > 0)
                units |= 1 << (int)unit;
        }
        return units;
    }
}
