/*
 * Tells trophy messages apart; an unset type is Invalid, being 0.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum GuildsTrophiesMessageType
{
    Invalid = 0,

    [EnumMember(Value = "trophyUpdate")]
    TrophyUpdate = 1,
}
