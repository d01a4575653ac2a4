/*
 * How far a match is. PartyManager polls while searching or in progress; cancelled and complete
 * end it.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Events;

public enum PartyState
{
    Invalid = 0,

    [EnumMember(Value = "cancelled")]
    Cancelled = 1,

    [EnumMember(Value = "complete")]
    Complete = 2,

    [EnumMember(Value = "in_progress")]
    InProgress = 3,

    [EnumMember(Value = "searching")]
    SearchingForPlayers = 4,
}
