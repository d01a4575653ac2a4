/*
 * Sorts products by kind for package lines, purchases and shipped products. Each kind but Invalid
 * has an EnumMember text for JSON, which may differ from the C# name, so a change to a text
 * changes the JSON while a change to a name does not.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What kind of thing can be owned.</summary>
public enum CoinProductType
{
    /// <summary>
    /// Value 0, the default of the enum, and without a text of its own.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "badge")]
    Badge = 1,

    [EnumMember(Value = "coin")]
    Coin = 2,

    [EnumMember(Value = "consumable")]
    Consumable = 3,

    [EnumMember(Value = "doober")]
    Doober = 4,

    [EnumMember(Value = "durable")]
    Durable = 5,

    [EnumMember(Value = "exvo")]
    Exvo = 6,

    [EnumMember(Value = "partial_move_creator")]
    PartialMoveCreator = 7,

    /// <summary>
    /// The JSON says avatar here, while ProfileFrame of PreviewItemType is profile_frame, so the
    /// texts of the two enums cannot be exchanged.
    /// </summary>
    [EnumMember(Value = "avatar")]
    ProfileFrame = 8,

    [EnumMember(Value = "stacking_expiry")]
    StackingExpiry = 9,

    [EnumMember(Value = "sticker")]
    Sticker = 10,

    [EnumMember(Value = "tileset")]
    Tileset = 11,

    [EnumMember(Value = "ticket")]
    Ticket = 12,

    [EnumMember(Value = "energy")]
    Energy = 13,

    [EnumMember(Value = "personal_doober")]
    PersonalDoober = 14,

    [EnumMember(Value = "season_pass")]
    SeasonPass = 15,

    [EnumMember(Value = "seasonal_ads_free")]
    SeasonalAdsFree = 16,

    [EnumMember(Value = "guild_trophy_boost")]
    GuildTrophyBoost = 17,

    /// <summary>
    /// The JSON says trophies, without the guild that guild_trophy_boost above has.
    /// </summary>
    [EnumMember(Value = "trophies")]
    GuildTrophy = 18,

    [EnumMember(Value = "rpp_fake_desperate_buy")]
    RppFakeDesperateBuy = 19,

    [EnumMember(Value = "rpp_fake_keys_reward")]
    RppFakeKeysReward = 20,

    [EnumMember(Value = "timed_powerup")]
    TimedPowerup = 21,
}
