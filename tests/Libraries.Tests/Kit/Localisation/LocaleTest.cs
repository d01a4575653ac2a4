/*
 * Checks how LocaleSelector finds and switches locales, and how LocaleFormatter writes dates in
 * the selected one. The date tests put a pattern into an in-memory package and load it, which also
 * selects the locale, before they format.
 */
using Brisko.Content.QLocalization;

namespace Lexaloo.Tests.Localisation;

public class LocaleTest
{
    [Theory]
    [InlineData("fr_FR", "fr_FR")]
    [InlineData("fr_CA", "fr_FR")]
    [InlineData("pt_AO", "pt_BR")]
    [InlineData("en_GB", "en_US")]
    [InlineData("fr", null)]
    [InlineData("FR_fr", null)]
    public void A_locale_is_found_by_its_code_or_else_by_its_language(string code, string? found)
    {
        var selector = new LocaleSelector();
        // The order matters: pt_AO is not registered and gets pt_BR, the first one of its
        // language. The en_US found for en_GB is there without being registered here.
        foreach (var registered in new[] { "fr_FR", "pt_BR", "pt_PT" })
            selector.RegisterLocale(new Locale(registered));
        Assert.Equal(found, selector.GetLocale(code)?.Code);
    }

    [Fact]
    public void A_change_of_the_locale_is_announced_with_the_one_before()
    {
        var selector = new LocaleSelector();
        selector.RegisterLocale(new Locale("fr_FR"));
        var heard = new List<string>();
        // The handler reads CurrentLocale itself, so the selector must have switched before it
        // raises the event.
        selector.LocaleChanged += (_, change) => heard.Add($"{change.PrevLocale} -> {selector.CurrentLocale}");

        // fr_CA resolves to fr_FR, ja_JP resolves to nothing and is not announced, and choosing
        // fr_FR again is announced although nothing changes.
        selector.ChangeLocale("fr_CA");
        selector.ChangeLocale("ja_JP");
        selector.ChangeLocale("fr_FR");

        Assert.Equal(["en_US -> fr_FR", "fr_FR -> fr_FR"], heard);
        // The default stays the same through the changes, and a hyphen in a code counts as an
        // underscore.
        Assert.Equal(new Locale("en-US"), selector.DefaultLocale);
    }

    [Theory]
    [InlineData("de_DE", "{d}.{mm}.{yyyy}", "5.03.2024")]
    [InlineData("fr_FR", "{d} {M} {yyyy}", "5 mars 2024")]
    [InlineData("en_US", "{d}", "5")]
    [InlineData("th_TH", "dddd {M} {yyyy}", "อังคาร มีนาคม 2567")]
    public void Dates_are_written_in_the_pattern_of_the_locale(string locale, string pattern, string expected)
    {
        // The pattern is stored as "date" but asked for as "longDate", so the general entry has to
        // stand in for the missing one. The Thai year is 2024 + 543 = 2567.
        var folder = new PackageFolder().With(locale + "/QLocDateTimeFormats", ("date", new() { Value = pattern }));
        var formatter = new LocaleFormatter(folder.Load(locale), folder.Locales);
        Assert.Equal(expected, formatter.FormatDate(new DateTime(2024, 3, 5), "longDate"));
    }

    [Fact]
    public void A_date_without_a_usable_pattern_is_an_error()
    {
        var date = new DateTime(2024, 3, 5);
        // The quote is never closed, which makes the pattern invalid for .NET.
        var folder = new PackageFolder().With("en_US/QLocDateTimeFormats", ("longDate", new() { Value = "yyyy '" }));
        var formatter = new LocaleFormatter(folder.Load(), folder.Locales);

        var error = Assert.Throws<FormatException>(() => formatter.FormatDate(date, "longDate"));
        Assert.StartsWith(
            "Error formatting 2024-03-05T00:00:00.0000000 in longDate by yyyy ' with culture en_US: ",
            error.Message
        );
        // Neither "shortDate" nor "date" has an entry here, so no pattern is left to fall back on.
        Assert.Throws<FormatException>(() => formatter.FormatDate(date, "shortDate"));
    }
}
