/*
 * Sends counts of tile boosts to Counters: boosts used, and what the player does with the
 * explanation and the reminder. Both kinds of hint go through TrackHint, which adds the current
 * solo goal; for a reminder only the view is counted.
 */
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of tile boosts.</summary>
public static class TileBoostTaxonomy
{
    private const string Flows = "flows";
    private const string Boost = "tile_boost_powerup";

    /// <param name="left">After it.</param>
    public static void TrackUsed(GameModel game, int left) =>
        Counters.Count(
            "currency",
            "boosts",
            Boost,
            "spend",
            "fast_solo_series",
            ToStringInvariant(game.Id),
            left,
            $"{game.GameData.ChallengeId}-{game.GameData.GoalIndex}"
        );

    /// <summary>The player learns what it does.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackFtue(string what) => TrackHint("tile_boost_powerup_ftue", what == "view" ? what : "click");

    /// <summary>He is reminded that he has some.</summary>
    public static void TrackReminder(string what)
    {
        if (what == "view")
            TrackHint("tile_boost_powerup_reminder", what);
    }

    private static void TrackHint(string hint, string what)
    {
        // Null when there is no game or no solo challenge data, and both goal fields are then
        // empty. A sequence 12 with goal 3 gives "12_3".
        var goal = HelperTaxonomy.Game?.GameData.SoloChallengeExtraData;
        // The values go by position, so the empty strings keep the coins and the goal in their
        // places.
        Counters.Count(
            Flows,
            hint,
            goal is null ? "" : "fast_solo_series_1",
            what,
            "",
            "",
            HelperTaxonomy.Coins,
            goal is null ? "" : $"{goal.ChallengeSequenceId}_{goal.GoalAbsoluteIndex}"
        );
    }
}
