/*
 * Tests how ClientStorage applies the server's set and incrBy instructions, lets items expire and
 * copes with damaged preferences. Update and Items each make a new ClientStorage over the same
 * InMemoryPreferences, so what a test sees has been stored and read again. Time moves only when a
 * test advances the ManualTime that the constructor puts into the static TimeUtil.Clock.
 */
using Brisko.Ads.Engine;
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Lexaloo.Tests.Ads;

public sealed class ClientStorageTest
{
    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();

    public ClientStorageTest() => TimeUtil.Clock = _time;

    [Fact]
    public void The_server_counts_on_the_device_for_a_while()
    {
        const string more =
            """{"set": {"a": {"value": "x", "expiration": 5}, "b": 3}, "incrBy": {"seen": {"value": 2}}}""";
        Update(more);
        Update(more);
        // b is a bare 3 rather than an object with a value and is left out. a is set twice and
        // stays x, while seen adds up, 2 + 2 = 4.
        Assert.Equal("""{"a":{"value":"x"},"seen":{"value":4}}""", Items());

        _time.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal("""{"seen":{"value":4}}""", Items());
        // seen came without an expiration, yet after 606 seconds in all it is gone too.
        _time.Advance(TimeSpan.FromSeconds(600));
        Assert.Equal("{}", Items());
    }

    /// <summary>
    /// The cases are an expiration of the largest long, text that breaks off, and an array where an
    /// object belongs.
    /// </summary>
    [Theory]
    [InlineData("""{"a": {"value": 1, "expiration": 9223372036854775807}, "b": {"value": 2}}""")]
    [InlineData("""{"a": """)]
    [InlineData("[]")]
    public void Damage_is_outlived(string stored)
    {
        _preferences.SetString("unidrav_adengine_clientstorage", stored);

        Update("""{"set": {"c": {"value": 1}}}""");

        Assert.Contains("\"c\"", Items());
    }

    // Each time as after a new start.
    private void Update(string instructions) =>
        new ClientStorage(_preferences).Update((Members)Json.Deserialize(instructions)!);

    private string Items() => Json.Serialize(new ClientStorage(_preferences).GetItems(includeExpiryDate: false));
}
