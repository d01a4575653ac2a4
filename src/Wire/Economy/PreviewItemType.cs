/*
 * Names the kinds of content in a box preview, apart from CoinProductType and with texts of its
 * own.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum PreviewItemType
{
    Invalid = 0,

    [EnumMember(Value = "coin")]
    Coin = 1,

    /// <summary>
    /// The JSON says tiles here, where Tileset of CoinProductType is tileset.
    /// </summary>
    [EnumMember(Value = "tiles")]
    CustomTile = 2,

    [EnumMember(Value = "powerup")]
    PowerUp = 3,

    [EnumMember(Value = "profile_frame")]
    ProfileFrame = 4,

    /// <summary>
    /// The JSON shortens this to sc_ticket, which no naming strategy would derive from the C# name.
    /// </summary>
    [EnumMember(Value = "sc_ticket")]
    SoloChallengeTicket = 5,

    [EnumMember(Value = "foresight_powerup")]
    ForesightPowerup = 6,

    [EnumMember(Value = "timed_word_radar")]
    TimedWordRadar = 7,

    [EnumMember(Value = "timed_swap_plus")]
    TimedSwapPlus = 8,

    [EnumMember(Value = "club_trophy")]
    ClubTrophy = 9,

    [EnumMember(Value = "collection_token")]
    CollectionToken = 10,
}
