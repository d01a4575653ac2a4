using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What fills a row, or tells which letters can't.</summary>
public enum GuildsDailyPuzzleMoveType
{
    [EnumMember(Value = "foresight")]
    Foresight = 0,

    [EnumMember(Value = "move")]
    Move = 1,
}
