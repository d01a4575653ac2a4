using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>How far a player is with the puzzle of the day.</summary>
public enum GuildsDailyPuzzleGameState
{
    [EnumMember(Value = "not_started")]
    NotStarted = 0,

    [EnumMember(Value = "in_progress")]
    InProgress = 1,

    [EnumMember(Value = "loss")]
    Loss = 2,

    [EnumMember(Value = "win")]
    Win = 3,
}
