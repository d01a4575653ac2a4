/*
 * Checks the small value types that wrap numbers and texts: how they parse, compare and show
 * themselves. Unusable text gives an empty or zero value and no exception. Snid also keeps a
 * register of names for the whole process, so the numbers used here stay taken once the test has
 * run.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class IdentifiersTest
{
    [Fact]
    public void A_player_has_the_number_of_the_account_but_is_no_account()
    {
        var player = new Pid(7);

        Assert.Equal(new Vrid(7), player.ToVrid());
        Assert.Equal(player, Pid.FromVrid(new Vrid(7)));
        // The cast selects Equals(object), where the same number in another type must not count as
        // equal.
        Assert.False(player.Equals((object)player.ToVrid()));
        Assert.True(new Pid(8) > player);
    }

    /// <summary>
    /// Just positive numbers that fit a long are ids; zero, negative, too large or malformed text
    /// gives 0.
    /// </summary>
    [Theory]
    [InlineData("42", 42)]
    [InlineData(" +42 ", 42)]
    [InlineData("9223372036854775807", long.MaxValue)]
    [InlineData("9223372036854775808", 0)]
    [InlineData("-5", 0)]
    [InlineData("0", 0)]
    [InlineData("4.2", 0)]
    [InlineData("{0}", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void A_text_that_names_no_player_gives_the_empty_id(string? text, long number)
    {
        Assert.Equal(number, new Pid(text).Value);
        Assert.Equal(number, new Vrid(text).Value);
    }

    /// <summary>
    /// The single characters "0" and "1" stand for no user, but "01" is kept as text with its
    /// leading zero.
    /// </summary>
    [Theory]
    [InlineData("01", "01")]
    [InlineData("0", "not set")]
    [InlineData("1", "not set")]
    [InlineData("", "not set")]
    [InlineData(null, "not set")]
    public void A_network_user_is_set_or_not(string? text, string shown)
    {
        var user = new Snuid(text);

        Assert.Equal(shown, user.ToString());
        Assert.Equal(shown == "not set", user == default);
    }

    [Fact]
    public void Network_users_are_ordered_by_their_characters()
    {
        // Order goes by character code, so B (66) comes before a (97), and the unset user comes
        // first.
        Snuid[] users = [new("a"), new("B"), default];

        Assert.Equal(["not set", "B", "a"], users.Order().Select(user => user.ToString()));
    }

    /// <summary>
    /// Unlike the ids above, a negative number is kept.
    /// </summary>
    [Theory]
    [InlineData(" -3 ", -3)]
    [InlineData("abc", 0)]
    [InlineData(null, 0)]
    public void A_document_version_is_any_number(string? text, long number) =>
        Assert.Equal(new Cas(number), new Cas(text));

    [Fact]
    public void The_first_name_of_a_network_stays()
    {
        // Number 18 is already registered, so the name passed in is ignored. The constructor does
        // keep its own name, but equality looks at the number alone.
        Assert.Equal("Brisko", Snid.GetOrCreateSnid(18, "Other").ToString());
        Assert.Equal("X", new Snid(18, "X").ToString());
        Assert.Equal(Snid.Brisko, new Snid(18, "X"));

        Assert.Equal("Other", Snid.GetOrCreateSnid(1099, "Other").ToString());
        Assert.Equal("Other", Snid.GetOrCreateSnid(1099, "").ToString());

        // An empty name registers the placeholder, and a later proper name doesn't replace it.
        Assert.Equal("InvalidSnidName", Snid.GetOrCreateSnid(1098, "").ToString());
        Assert.Equal("InvalidSnidName", Snid.GetOrCreateSnid(1098, "Late").ToString());
    }

    [Fact]
    public void A_kind_of_client_is_its_number()
    {
        // The name plays no part in comparing, and an empty one is shown as "Unknown" with the
        // number.
        Assert.True(new ClientId(2, "any") == ClientId.iPhone);
        Assert.Equal(25, ClientId.iPad);
        Assert.Equal("Unknown (5)", new ClientId(5, "").ToString());
    }
}
