/*
 * Checks how queries, address texts and page references are taken apart, built, encoded and
 * decoded. UriUtils leaves escapes in a query as they are, while HttpUtility decodes them.
 * Malformed escapes and references pass through unchanged instead of throwing.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class EncodingsTest
{
    /// <summary>
    /// Only &amp; separates pairs, so "b=2" stays inside the value of a, and empty parts vanish.
    /// The first = between a name and its value splits them: "k=a=b" gives k and "a=b". A part with
    /// no name, "=v", comes back as the name v with an empty value.
    /// </summary>
    [Theory]
    [InlineData("?a=1;b=2&&c", "a=1|b=2|c=")]
    [InlineData("?k=&=v&k=a=b&=", "k=|v=|k=a=b")]
    [InlineData("?name=%20x", "name=%20x")]
    [InlineData("", "")]
    [InlineData("?", "")]
    public void A_query_is_taken_apart_as_it_stands(string query, string pairs)
    {
        var list = UriUtils.GetQueryInfoList(new Uri($"lexaloo://open/game{query}"))!;

        Assert.Equal(pairs, string.Join('|', list.Select(pair => $"{pair.Key}={pair.Value}")));
    }

    [Fact]
    public void Part_of_an_address_has_no_query()
    {
        Assert.Null(UriUtils.GetQueryInfoList(null));
        Assert.Null(UriUtils.GetQueryInfoList(new Uri("game?a=1", UriKind.Relative)));
    }

    /// <summary>
    /// New pairs go behind an existing query but before the fragment, and a null value is written
    /// as "b=".
    /// </summary>
    [Theory]
    [InlineData("https://lexaloo.example/a", "https://lexaloo.example/a?a=1&b=")]
    [InlineData("https://lexaloo.example/a?x=9#top", "https://lexaloo.example/a?x=9&a=1&b=#top")]
    public void Pairs_are_added_to_a_query(string address, string expected)
    {
        var uri = new Uri(address);

        Assert.Equal(expected, UriUtils.AddQueryInfoList(uri, [new("a", "1"), new("b", null)])!.AbsoluteUri);
        // With nothing to add, the same instance comes back.
        Assert.Same(uri, UriUtils.AddQueryInfoList(uri, []));
    }

    [Fact]
    public void A_parsed_query_knows_all_values_of_a_name()
    {
        // Names match regardless of case, and &amp; separates like a plain &. A part without = is
        // filed under the null name.
        var query = HttpUtility.ParseQueryString("?a=1&amp;b=x+%C3%A9&A=2&c");

        Assert.Equal("1,2", query["a"]);
        Assert.Equal("x é", query["b"]);
        Assert.Equal("c", query[null]);
        Assert.Equal("a=1&a=2&b=x+%c3%a9&c", query.ToString());
    }

    /// <summary>
    /// The %uXXXX form is understood too, and + is a space. What is no valid escape stays as
    /// written.
    /// </summary>
    [Theory]
    [InlineData("%41%u0042+%zz%", "AB %zz%")]
    [InlineData("100%", "100%")]
    [InlineData("é%20", "é ")]
    public void Addresses_are_decoded(string encoded, string text) =>
        Assert.Equal(text, HttpUtility.UrlDecode(encoded));

    [Theory]
    [InlineData("a b&c/é", "a+b%26c%2f%c3%a9")]
    [InlineData("Hello_World-1.0!(*)'", "Hello_World-1.0!(*)%27")]
    [InlineData("", "")]
    public void Texts_are_encoded_for_addresses(string text, string encoded) =>
        Assert.Equal(encoded, HttpUtility.UrlEncode(text));

    /// <summary>
    /// Decoding is a single pass, so "&amp;amp;amp;" loses just one level. Names are case-sensitive
    /// and the closing semicolon is required; 128512 lies beyond 16 bits and becomes a surrogate
    /// pair.
    /// </summary>
    [Theory]
    [InlineData("&amp;amp;", "&amp;")]
    [InlineData("&lt;b&gt; &euro;&Alpha;", "<b> €Α")]
    [InlineData("&#65;&#x42;&#X43;&#128512;", "ABC😀")]
    [InlineData("&AMP; &#x41z; &; &nope; AT&T a&#65", "&AMP; &#x41z; &; &nope; AT&T a&#65")]
    public void References_in_pages_are_decoded(string page, string text) =>
        Assert.Equal(text, HttpUtility.HtmlDecode(page));
}
