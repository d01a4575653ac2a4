/*
 * Grades tile styles; CustomTileModel.Update falls back to 0, Invalid, when a told rarity can't be
 * parsed.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

public enum CustomTileRarity
{
    Invalid = 0,

    [EnumMember(Value = "default")]
    Default = 1,

    [EnumMember(Value = "common")]
    Common = 2,

    /// <summary>It moves.</summary>
    [EnumMember(Value = "deluxe")]
    Deluxe = 3,

    [EnumMember(Value = "rare")]
    Premium = 4,
}
