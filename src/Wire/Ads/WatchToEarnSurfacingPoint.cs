/*
 * Names the places that offer a scene, each with a number, a member name and, but for Invalid, a
 * text of its own.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>Where in the game a scene is offered. Requests and storage use the names, statistics the texts.</summary>
public enum WatchToEarnSurfacingPoint
{
    /// <summary>
    /// Zero, so a value that was never set reads as Invalid; it has no text.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "casual_game_event")]
    CasualGameEvent = 1,

    [EnumMember(Value = "daily_bonus")]
    DailyBonus = 2,

    [EnumMember(Value = "daily_challenge")]
    DailyChallenge = 3,

    [EnumMember(Value = "daily_login_v2")]
    DailyLoginV2 = 4,

    [EnumMember(Value = "feature_carousel")]
    FeatureCarousel = 5,

    /// <summary>
    /// The text has guilds, the name Guild, so neither can be derived from the other by changing
    /// the case.
    /// </summary>
    [EnumMember(Value = "guilds_leaderboard")]
    GuildLeaderboard = 6,

    [EnumMember(Value = "solo_challenge")]
    SoloChallenge = 7,

    /// <summary>
    /// Begins with the whole text of SoloChallenge, so compare full texts, not prefixes.
    /// </summary>
    [EnumMember(Value = "solo_challenge_energy")]
    SoloChallengeEnergy = 8,

    [EnumMember(Value = "solo_challenge_desperate_buy")]
    SoloChallengeDesperateBuy = 9,

    [EnumMember(Value = "universal")]
    Universal = 10,

    [EnumMember(Value = "watch_to_earn_powerups")]
    WatchToEarnPowerups = 11,

    [EnumMember(Value = "word_strength_meter")]
    WordStrengthMeter = 12,

    [EnumMember(Value = "dap_gamelist")]
    DapGamelist = 13,
}
