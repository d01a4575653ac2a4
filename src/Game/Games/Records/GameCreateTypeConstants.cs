/*
 * Gathers the fixed strings for kinds of games in one place, as compile-time constants that can
 * also serve in patterns and switch cases.
 */
namespace Lexaloo.Game;

/// <summary>What the back end calls some games, in small letters.</summary>
public static class GameCreateTypeConstants
{
    /// <summary>
    /// FastWordRivals begins with this too, so a test for the prefix is true of it as well.
    /// </summary>
    public const string FastPrefix = "fast";
    public const string RematchPrefix = "rematch";
    public const string VadevIdevePrefix = "vadev_ideve";
    public const string QuickPlaySubstringUnderscored = "quick_play_event";
    public const string QuickPlaySubstring = "quickplayevent";
    public const string FastWordRivals = "fast_word_rivals";
    public const string None = "none";
    public const string WordRivals = "word_rivals";
    public const string DailyChallenge = "daily_challenge";
    public const string LegendaryLadder = "legendary_ladder";
    public const string OfflineSoloPlay = "offline_solo_play";
    public const string OneWord = "one_word";
}
