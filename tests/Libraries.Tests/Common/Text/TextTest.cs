using System.Globalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Text;

namespace Lexaloo.Tests.Text;

public class TextTest
{
    [Theory]
    [InlineData("ada@example.com", true)]
    [InlineData("Ada.Lovelace+1@mail.Example.co", true)]
    [InlineData("\"ada lovelace\"@example.com", true)]
    [InlineData("ada@[127.0.0.1]", true)]
    [InlineData("ada@example", false)]
    [InlineData("ada..l@example.com", false)]
    [InlineData("ada@example.com\n", false)]
    [InlineData("ada l@example.com", false)]
    [InlineData("@example.com", false)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void An_email_address_has_a_name_and_a_domain(string? text, bool isValid) =>
        Assert.Equal(isValid, StringUtils.IsValidEmail(text));

    [Theory]
    [InlineData("https://example.com/a", true, true)]
    [InlineData("look at example.com/a?b=1", true, false)]
    [InlineData("://x", true, false)]
    [InlineData("look at www.Example.com please", true, false)]
    [InlineData("go to https://example.com now", true, false)]
    [InlineData("EXAMPLE.COM!", true, false)]
    [InlineData("go to Example.Com/win", true, false)]
    [InlineData("Example.Co.Uk", true, false)]
    [InlineData("well played", false, false)]
    [InlineData("Nice game.Again?", false, false)]
    [InlineData("gg...ok", false, false)]
    [InlineData("z.B. um 3.30 Uhr.", false, false)]
    [InlineData("/etc/passwd", false, false)]
    [InlineData("", false, false)]
    [InlineData(null, false, false)]
    public void Addresses_are_found_in_texts(string? text, bool contains, bool isUrl)
    {
        Assert.Equal(contains, UrlUtils.ContainsUrl(text));
        Assert.Equal(isUrl, UrlUtils.IsUrl(text));
    }

    [Theory]
    [InlineData("https://cdn.example.com/ui.bundle", true)]
    [InlineData("https://cdn.example.com/ui.bundle?v=1", false)]
    [InlineData("file:///ui.bundle", false)]
    [InlineData("ui.bundle", false)]
    [InlineData(null, false)]
    public void Bundles_are_downloaded_from_the_web(string? url, bool isRemote) =>
        Assert.Equal(isRemote, UrlUtils.IsRemoteBundleUrl(url));

    [Theory]
    [InlineData("?a=1&b=2;c", "a:1 b:2 c:")]
    [InlineData("a=b=c&a=&=1&=&&", "a:b=c a: 1:")]
    [InlineData("name=a%20b", "name:a%20b")]
    [InlineData("?", "")]
    [InlineData(null, "")]
    public void A_query_is_a_list_of_names_and_values(string? query, string pairs) =>
        Assert.Equal(
            pairs,
            string.Join(' ', UrlUtils.GetQueryInfoList(query).Select(pair => $"{pair.Key}:{pair.Value}"))
        );

    [Fact]
    public void Texts_are_chosen_and_trimmed()
    {
        Assert.Equal("x", StringUtils.CoalesceNullOrEmpty(null, "", "x", "y"));
        Assert.Null(StringUtils.CoalesceNullOrEmpty("", "", null));
        Assert.Equal("Élan vital", StringUtils.CapitalizeFirstLetter("élan vital"));
        Assert.Equal("", StringUtils.CapitalizeFirstLetter(null));
        Assert.Equal("a-c-b", StringUtils.RemoveSubstring("a-b-c-b", "b-"));
        Assert.Equal("abc", StringUtils.RemoveSubstring("abc", "B"));
        Assert.Equal("cba", StringUtils.ReverseString("abc"));
    }

    [Fact]
    public void Numbers_are_written_the_same_in_every_language()
    {
        var previous = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            Assert.Equal("1.5", BriskoConvert.ToStringInvariant(1.5));
            Assert.Equal("1234.50", BriskoConvert.ToStringInvariant(1234.5, "0.00"));
            Assert.Equal("", BriskoConvert.ToStringInvariant(null));
            Assert.Equal("3.07", new Version(3, 7, 12).ToShortVersionString());
            Assert.Equal("3.07.12", new Version(3, 7, 12).ToFullVersionString());
        }
        finally
        {
            CultureInfo.CurrentCulture = previous;
        }
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(5.5f, true)]
    [InlineData("5", false)]
    [InlineData('5', false)]
    [InlineData(null, false)]
    public void Only_numbers_are_numeric(object? value, bool isNumeric) =>
        Assert.Equal(isNumeric, NumericUtils.IsNumeric(value));

    [Theory]
    [InlineData("fr-FR", LocaleCode.FR)]
    [InlineData("pt-BR", LocaleCode.PT)]
    [InlineData("fr-CA", LocaleCode.EN)]
    [InlineData("en-GB", LocaleCode.EN)]
    public void A_culture_has_the_rules_of_a_language_of_the_game(string culture, LocaleCode language) =>
        Assert.Equal(language, new CultureInfo(culture).GetSystemLanguage());
}
