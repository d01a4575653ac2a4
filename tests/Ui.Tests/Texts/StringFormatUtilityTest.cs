/*
 * Checks how amounts, percentages and ordinals are written, and that they follow the current
 * locale. TestTexts supplies the unit signs and dollar patterns and is installed when the field is
 * set. xUnit creates the class anew for each case, so a changed locale or text ends with its test.
 */
using Brisko.DLC;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class StringFormatUtilityTest : IDisposable
{
    private readonly TestTexts _texts = new()
    {
        Texts =
        {
            ["currency.thousand"] = "K",
            ["currency.million"] = "M",
            ["currency.dollarSignFormat"] = "${0}",
            ["currency.shortDollarSignFormat"] = "${0}{1}",
        },
    };

    public void Dispose() => _texts.Dispose();

    /// <summary>
    /// Rounding doesn't change the unit: 999999 becomes 1,000.0K, not 1M. With digits at 3, 9999
    /// stays whole, 10000 becomes 10K, and 1234567 is still told in thousands. With least at 4,
    /// 1500000 reads 1,500K. The negative amount and the digits of -1 give the number in full.
    /// </summary>
    [Theory]
    [InlineData(999, 1, 0, 0, "999")]
    [InlineData(1000, 1, 0, 0, "1K")]
    [InlineData(1234, 1, 0, 0, "1.2K")]
    [InlineData(1050, 1, 0, 0, "1K")]
    [InlineData(1960, 1, 0, 0, "2.0K")]
    [InlineData(999999, 1, 0, 0, "1,000.0K")]
    [InlineData(1234567, 1, 0, 0, "1.2M")]
    [InlineData(1500000, 2, 0, 0, "1.5M")]
    [InlineData(5000, 1, 3, 0, "5,000")]
    [InlineData(9999, 1, 3, 0, "9,999")]
    [InlineData(10000, 1, 3, 0, "10K")]
    [InlineData(12345, 1, 3, 0, "12.3K")]
    [InlineData(1234567, 1, 3, 0, "1,234.6K")]
    [InlineData(1500000, 1, 0, 4, "1,500K")]
    [InlineData(25000000, 1, 0, 7, "25M")]
    [InlineData(-5000, 1, 0, 0, "-5,000")]
    [InlineData(5000000, 1, -1, 0, "5,000,000")]
    public void Large_amounts_are_told_in_a_unit(long value, int decimals, int digits, int least, string text) =>
        Assert.Equal(
            text,
            StringFormatUtility.FormatLongForShortCurrency(value, includeDollarSign: false, decimals, digits, least)
        );

    [Fact]
    public void Amounts_follow_the_language()
    {
        Assert.Equal("$1.5K", StringFormatUtility.FormatLongForShortCurrency(1500, true, 1, 0, 0));
        _texts.LocaleSelector.ChangeLocale("de_DE");
        // The place of the sign comes from the text, the dot between the thousands from the
        // culture.
        _texts.Texts["currency.dollarSignFormat"] = "{0} $";
        Assert.Equal("1.500 $", StringFormatUtility.FormatLongForDollarCurrency(1500, true));
        // 3 << 19 is 1,572,864 bytes, one and a half times 1,048,576.
        Assert.Equal("1,5", DLCDialogViewModel.AmountsOf(new TransferProgress(3 << 19, 3 << 20))["current"]);
        // Cut off, not rounded, so 100 doesn't show too early.
        Assert.Equal("99 %", StringFormatUtility.FormatPercent(0.999f));
    }

    /// <summary>
    /// Cutting off must not lose a whole percent to float error: 29 / 100f lies slightly below 0.29
    /// and still has to show 29%.
    /// </summary>
    [Fact]
    public void Each_whole_percentage_shows_as_it_is() =>
        Assert.Equal(
            Enumerable.Range(0, 101).Select(static percent => $"{percent}%"),
            Enumerable.Range(0, 101).Select(static percent => StringFormatUtility.FormatPercent(percent / 100f))
        );

    /// <summary>The fonts lack the narrow blank of French.</summary>
    [Fact]
    public void Thousands_stand_apart_by_a_blank_that_fonts_have()
    {
        // TestTexts registers only German, so other locales are added before the change.
        _texts.LocaleSelector.RegisterLocale(new("fr_FR"));
        _texts.LocaleSelector.ChangeLocale("fr_FR");
        Assert.Equal("1\u00A0500", string.Format(StringFormatUtility.Culture, "{0:N0}", 1500));
    }

    /// <summary>
    /// Each pair is a number and the form expected for it. In English 11 to 13 take form 4 although
    /// 1 to 3 have their own, and so do 0 and -1. In Spanish 13 and 23 differ.
    /// </summary>
    [Theory]
    [InlineData("en_US", "1:1 2:2 3:3 4:4 11:4 12:4 13:4 21:1 22:2 23:3 101:1 111:4 0:4 -1:4")]
    [InlineData("fr_FR", "0:1 1:0 2:1 21:1")]
    [InlineData("es_ES", "1:1 2:2 3:1 11:2 13:1 21:1 23:2")]
    [InlineData("de_DE", "1:1 2:1")]
    public void Each_language_has_its_ordinal_forms(string locale, string forms)
    {
        _texts.LocaleSelector.RegisterLocale(new(locale));
        _texts.LocaleSelector.ChangeLocale(locale);
        // Only the numbers are read from the row; the pairs are then rebuilt and compared as one
        // text.
        var numbers = forms.Split(' ').Select(form => int.Parse(form.Split(':')[0]));
        Assert.Equal(
            forms,
            string.Join(' ', numbers.Select(one => $"{one}:{StringFormatUtility.GetOrdinalSuffix(one)}"))
        );
    }
}
