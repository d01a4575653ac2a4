/*
 * What a hublet message reports, matched by its text in the JSON. PartyManager singles out
 * PartyTimeout and treats the others alike.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Events;

public enum PartyMessageType
{
    Invalid = 0,

    [EnumMember(Value = "party_finish")]
    PartyFinish = 1,

    [EnumMember(Value = "party_join")]
    PartyJoin = 2,

    [EnumMember(Value = "party_leave")]
    PartyLeave = 3,

    [EnumMember(Value = "party_move")]
    PartyMove = 4,

    [EnumMember(Value = "party_start")]
    PartyStart = 5,

    [EnumMember(Value = "party_timeout")]
    PartyTimeout = 6,
}
