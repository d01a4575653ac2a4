/*
 * Links the names in the configured order of cards to the features that own them.
 * EventCarouselManager parses a content id into a member by its EnumMember value, then looks for
 * the feature whose EventSection is the same.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>The events that have cards, by the names of their order.</summary>
public enum EventCarouselSection
{
    None = 0,

    [EnumMember(Value = "casual_game")]
    CasualGameEvents = 1,

    [EnumMember(Value = "quick_play_events")]
    QuickPlayEvents = 2,

    [EnumMember(Value = "offers")]
    Offers = 3,

    [EnumMember(Value = "flash_solo_series")]
    FlashSoloChallenge = 4,

    CommsChannel = 5,

    [EnumMember(Value = "celebribot")]
    Celebribot = 6,

    [EnumMember(Value = "vadev_ideve")]
    VadevIdeveChallenge = 7,

    [EnumMember(Value = "solo_series")]
    SoloChallenge = 8,

    [EnumMember(Value = "dedid_adozav")]
    DedidAdozavChallenge = 9,

    [EnumMember(Value = "dozi_rodo")]
    DoziRodoChallenge = 10,

    [EnumMember(Value = "legendary_ladder")]
    LegendaryLadderChallenge = 11,
}
