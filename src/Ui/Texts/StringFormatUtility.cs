using System.Globalization;
using Brisko.Content.QLocalization;
using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Scenes;

namespace Lexaloo.Ui;

/// <summary>Whole numbers as labels show them, in the current language.</summary>
public static class StringFormatUtility
{
    public const string PackageName = "CurrencyFormats";

    private const int MostDecimals = 3;

    private static readonly (long Size, string Key)[] Units =
    [
        (1, ""),
        (1_000, "currency.thousand"),
        (1_000_000, "currency.million"),
        (1_000_000_000, "currency.billion"),
        (1_000_000_000_000, "currency.trillion"),
    ];

    /// <summary>Of the current language; before there is one, that of the device.</summary>
    public static CultureInfo Culture =>
        LocUtils.Packages?.LocaleSelector.CurrentLocale.Culture
        ?? CultureInfo.GetCultureInfo(CardletDeviceLocale.GetDeviceLocaleCode().Replace('_', '-'));

    public static string FormatLong(long number) => number.ToString("N0", Culture);

    /// <summary>As "64%", or in German "64 %". What isn't whole yet never shows as 100.</summary>
    public static string FormatPercent(float share) =>
        // The number nearest to 0.53 is a little less.
        ((int)(MathF.BitIncrement(share) * 100) / 100f).ToString("P0", Culture);

    /// <param name="useDollarAsCurrencySymbol">Else it is the language's own currency.</param>
    public static string FormatLongForDollarCurrency(long currencyValue, bool useDollarAsCurrencySymbol) =>
        useDollarAsCurrencySymbol
            ? Format("currency.dollarSignFormat", FormatLong(currencyValue))
            : currencyValue.ToString("C0", Culture);

    /// <summary>An amount such as 1.2K.</summary>
    /// <param name="allowedWholeDigits">
    /// How many digits may stand before a unit beyond the first; a negative number keeps the amount whole.
    /// </param>
    /// <param name="minAbbreviationWhole">From so many digits on, the unit is never smaller than these allow.</param>
    public static string FormatLongForShortCurrency(
        long currencyValue,
        bool includeDollarSign,
        int maxAllowedDecimals,
        int allowedWholeDigits,
        int minAbbreviationWhole
    )
    {
        var unit = allowedWholeDigits < 0 ? 0 : UnitOf(currencyValue, allowedWholeDigits, minAbbreviationWhole);
        var value = (double)currencyValue / Units[unit].Size;
        var decimals = DecimalsOf(value, Math.Min(maxAllowedDecimals, MostDecimals));
        var number = Math.Round(value, decimals, MidpointRounding.AwayFromZero).ToString($"N{decimals}", Culture);
        var postfix = unit == 0 ? "" : GameHelper.T(PackageName, Units[unit].Key);
        return includeDollarSign ? Format("currency.shortDollarSignFormat", number, postfix) : number + postfix;
    }

    /// <summary>Which of a language's ordinal forms a number takes: in English 1 for "1st" to 4 for "4th".</summary>
    public static int GetOrdinalSuffix(int ordinalNumber)
    {
        switch (Culture.GetSystemLanguage())
        {
            case LocaleCode.EN or LocaleCode.GB:
                return ordinalNumber % 100 is >= 11 and <= 13 || ordinalNumber % 10 is not (>= 1 and <= 3)
                    ? 4
                    : ordinalNumber % 10;
            case LocaleCode.FR:
                return ordinalNumber == 1 ? 0 : 1;
            case LocaleCode.ES:
                return ordinalNumber == 3 || ordinalNumber % 10 == 1 && ordinalNumber != 11 || ordinalNumber == 13
                    ? 1
                    : 2;
            case LocaleCode.DE or LocaleCode.IT or LocaleCode.PT:
                return 1;
            default:
                Log<LocKey>.Error(
                    "LocalizeOrdinal. Unspecified ordinalization strategy. LanguageCode={0}",
                    Culture.Name
                );
                return 1;
        }
    }

    private static string Format(string key, params object[] arguments) =>
        string.Format(Culture, GameHelper.T(PackageName, key), arguments);

    private static int UnitOf(long value, int allowedWholeDigits, int minAbbreviationWhole)
    {
        var least = Math.Pow(10, minAbbreviationWhole);
        var smallest = minAbbreviationWhole >= 1 && value >= least ? LargestUnitWithin(least) : 0;
        var unit = LargestUnitWithin(value);
        var room = Math.Pow(10, Math.Max(allowedWholeDigits, minAbbreviationWhole) + 1);
        while (unit > smallest && value < Units[unit - 1].Size * room)
            unit--;
        return unit;
    }

    private static int LargestUnitWithin(double value) =>
        Math.Max(Array.FindLastIndex(Units, unit => unit.Size <= value), 0);

    // As many as show something, though the last may turn out to be 0 when it is rounded.
    private static int DecimalsOf(double value, int most)
    {
        var count = 0;
        var threshold = Math.Pow(10, -most);
        for (; count < most; count++, value *= 10)
        {
            if (value - Math.Truncate(value) < threshold)
                break;
        }
        return count;
    }
}
