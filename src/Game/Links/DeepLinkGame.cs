/*
 * Ties each kind of game to the word that lx_game carries, both when a link is read and when code
 * builds parameters.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>A kind of game that a link opens.</summary>
public enum DeepLinkGame
{
    /// <summary>
    /// Has the value 0, which an unset DeepLinkGame holds.
    /// </summary>
    Undefined,

    [EnumMember(Value = "open_practice_partners")]
    OpenPracticePartners,

    [EnumMember(Value = "practice_mode")]
    PracticeMode,

    [EnumMember(Value = "duels")]
    QuickPlayEventDuels,

    [EnumMember(Value = "word_rivals")]
    QuickPlayEventWordRivals,

    [EnumMember(Value = "solo_series")]
    SoloChallenge,

    [EnumMember(Value = "flash_solo_series")]
    FlashSoloChallenge,
}
