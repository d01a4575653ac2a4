/*
 * Keeps a player's id and a time in milliseconds in the preferences, by which the consent manager
 * decides whether the platform's session has to be cleared or restored.
 */
using System.Globalization;
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>Remembers whose consent the platform has here, and since when.</summary>
internal sealed class ConsentManagementStorage(PreferencesBase preferences)
{
    private const string PlayerKey = "drav_cmp_player_id";
    private const string TimeKey = "drav_cmp_last_updated";

    public string PlayerId => preferences.GetString(PlayerKey);

    /// <summary>
    /// Text that is no whole number gives null.
    /// </summary>
    public long? LastUpdated =>
        long.TryParse(preferences.GetString(TimeKey), CultureInfo.InvariantCulture, out var time) ? time : null;

    /// <summary>What is known already, or newer, stays.</summary>
    public void Flush(string playerId, long? lastUpdated)
    {
        // With 200 stored for the same player, 150 and 200 change nothing and 201 is written.
        // Another player's time is written even if it is older, and so is the first one, as a
        // comparison with null is false.
        if (playerId == "" || lastUpdated is not { } time || playerId == PlayerId && LastUpdated >= time)
            return;
        preferences.SetString(PlayerKey, playerId);
        preferences.SetString(TimeKey, time.ToString(CultureInfo.InvariantCulture));
        preferences.Save();
    }

    public void Clear()
    {
        preferences.DeleteKey(PlayerKey);
        preferences.DeleteKey(TimeKey);
        preferences.Save();
    }
}
