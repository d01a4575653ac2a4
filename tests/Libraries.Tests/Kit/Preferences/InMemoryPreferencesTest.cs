/*
 * Checks that the in-memory store keeps a single entry per key, whatever its kind: writing text
 * over a number replaces it, and reading it as another kind yields the caller's default.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class InMemoryPreferencesTest
{
    [Fact]
    public void A_key_holds_one_value_of_one_kind()
    {
        var preferences = new InMemoryPreferences();
        preferences.SetInt("volume", 1);
        Assert.Equal(1, preferences.GetInt("volume"));

        preferences.SetString("volume", "loud");

        Assert.Equal("loud", preferences.GetString("volume"));
        // The key still exists, but its value is now text, so both number getters fall back to the
        // given 5 without throwing.
        Assert.Equal(5, preferences.GetInt("volume", 5));
        Assert.Equal(5, preferences.GetLong("volume", 5));
        Assert.True(preferences.HasKey("volume"));

        preferences.DeleteKey("volume");
        Assert.False(preferences.HasKey("volume"));
        // With the key gone and no default given, the text getter returns an empty string and not
        // null.
        Assert.Equal("", preferences.GetString("volume"));
    }
}
