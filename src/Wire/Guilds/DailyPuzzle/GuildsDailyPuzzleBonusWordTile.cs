using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the word counts in one row.</summary>
public enum GuildsDailyPuzzleBonusWordTile
{
    [EnumMember(Value = "dw")]
    DW = 0,

    [EnumMember(Value = "*")]
    None = 1,

    [EnumMember(Value = "tw")]
    TW = 2,
}
