/*
 * Pins down the edge cases of the collection helpers and of BriskoUtil: missing keys, null, values
 * of another type, empty input and ties. The tests stand alone and share no state. Those that
 * involve chance use a fixed seed, so their outcome repeats from run to run.
 */
using System.Collections.Specialized;
using Lexaloo.Common.Collections;

namespace Lexaloo.Tests.Collections;

public class CollectionsTest
{
    [Fact]
    public void A_missing_value_is_the_default_one()
    {
        Dictionary<string, int> coins = new() { ["Ada"] = 0 };
        Dictionary<string, int>? nobody = null;

        // A stored 0 wins over the fallback, which is used only for a missing key, a null key or a
        // null dictionary.
        Assert.Equal(0, coins.GetOrDefault("Ada", 5));
        Assert.Equal(5, coins.GetOrDefault("Bob", 5));
        Assert.Equal(5, coins.GetOrDefault(null, 5));
        Assert.Equal(5, nobody.GetOrDefault("Ada", 5));
        Assert.Equal("five", new Dictionary<int, string> { [5] = "five" }.GetOrDefault(5, "none"));
        Assert.Equal("none", new Dictionary<int, string> { [5] = "five" }.GetOrDefault(null, "none"));
    }

    [Fact]
    public void Loosely_typed_values_are_read_by_type()
    {
        Dictionary<string, object?> payload = new()
        {
            ["count"] = 5L,
            ["flag"] = "TRUE",
            ["none"] = null,
        };

        Assert.True(payload.TryGetTypedValue("count", out long count));
        Assert.Equal(5, count);
        // The type has to match exactly: 5L is a long and isn't narrowed to int, though it would
        // fit.
        Assert.False(payload.TryGetTypedValue("count", out int _));
        Assert.Equal(5, BriskoUtil.GetOrThrow<long>(payload, "count"));
        // A key that is there with null is returned as null, while a missing key throws. The two
        // messages below tell a missing key from a wrong type.
        Assert.Null(BriskoUtil.GetOrThrow<string>(payload, "none"));
        Assert.Equal(
            ["Expected argument game, of type String", "Expected argument count to have type Int32 but had type Int64"],
            new[]
            {
                Assert.Throws<ArgumentException>(() => BriskoUtil.GetOrThrow<string>(payload, "game")).Message,
                Assert.Throws<ArgumentException>(() => BriskoUtil.GetOrThrow<int>(payload, "count")).Message,
            }
        );
        Assert.True(BriskoUtil.GetOrDefaultBoolean(payload, "flag"));
        Assert.True(BriskoUtil.GetOrDefaultBoolean(payload, "game", true));
        // The fallback is for missing keys only. A null that is present reads as false, or as an
        // empty string, whatever fallback is given.
        Assert.False(BriskoUtil.GetOrDefaultBoolean(payload, "none", true));
        Assert.Equal("5", BriskoUtil.GetOrDefaultString(payload, "count"));
        Assert.Equal("", BriskoUtil.GetOrDefaultString(payload, "none", "other"));
    }

    [Fact]
    public void Entries_are_removed_together()
    {
        var scores = Enumerable.Range(1, 5).ToDictionary(score => score);

        // Returns the removed keys, and null instead of an empty list when nothing matched.
        Assert.Equal([2, 4], scores.RemoveAll(score => score.Value % 2 == 0));
        Assert.Null(scores.RemoveAll(score => score.Value > 5));
        Assert.Equal([1, 3, 5], scores.Keys);
    }

    [Fact]
    public void Every_order_of_a_shuffled_list_is_as_likely()
    {
        var random = new Random(1);
        var orders = new Dictionary<string, int>();
        for (var round = 0; round < 6000; round++)
        {
            // A fresh rack each round, so that every shuffle starts from the same order.
            List<char> rack = ['A', 'B', 'C'];
            rack.Shuffle(random);
            var order = string.Concat(rack);
            orders[order] = orders.GetValueOrDefault(order) + 1;
        }

        Assert.Equal(6, orders.Count);
        // Three letters have 6 orders, so 6000 rounds give about 1000 each; the range allows 15
        // percent either way.
        Assert.All(orders.Values, count => Assert.InRange(count, 850, 1150));
    }

    [Fact]
    public void Any_element_may_be_drawn()
    {
        var random = new Random(1);
        char[] rack = ['A', 'B', 'C'];

        Assert.Equal(rack, Enumerable.Range(0, 50).Select(_ => rack.Random(random)).Distinct().Order());
        // An empty array gives null and doesn't throw.
        Assert.Null(Array.Empty<string>().Random(random));
    }

    [Fact]
    public void A_list_is_sorted_by_one_thing_after_another()
    {
        List<(int Score, string Name)> players = [(2, "Bob"), (3, "Cy"), (3, "Ada")];

        // Comparing right with left puts the highest score first. Ada and Cy tie at 3, so the
        // second comparison decides and Ada leads.
        players.MultiSort(
            (left, right) => right.Score.CompareTo(left.Score),
            (left, right) => string.CompareOrdinal(left.Name, right.Name)
        );

        Assert.Equal(["Ada", "Cy", "Bob"], players.Select(player => player.Name));
    }

    [Fact]
    public void Parameters_are_copied_with_all_their_values()
    {
        NameValueCollection parameters = new() { { "type", "a" }, { "type", "b" } };

        var copy = parameters.Instantiate();
        // Added to the copy under a key that already has two values, so a shared list of values
        // would show "c" in the source as well.
        copy.Add("type", "c");

        Assert.Equal(["a", "b"], parameters.GetValues("type")!);
        Assert.True(((NameValueCollection?)null).Instantiate().IsEmpty());
    }

    /// <summary>
    /// Halves go to the even second: 1.5 and 2.5 both become 2. Rounding halves up would give 1 for
    /// 0.5 and 3 for 2.5.
    /// </summary>
    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(1.5, 2)]
    [InlineData(2.5, 2)]
    public void A_unix_time_is_the_nearest_second(double seconds, long unixTime) =>
        Assert.Equal(unixTime, BriskoUtil.ToUnixTime(DateTime.UnixEpoch.AddSeconds(seconds)));
}
