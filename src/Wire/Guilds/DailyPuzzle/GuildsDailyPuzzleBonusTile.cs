using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a letter counts at one place of a row.</summary>
public enum GuildsDailyPuzzleBonusTile
{
    [EnumMember(Value = "dl")]
    DL = 0,

    [EnumMember(Value = "*")]
    None = 1,

    [EnumMember(Value = "tl")]
    TL = 2,
}
