/*
 * Lists the kinds of poll for games with their wire texts; an unset field is Invalid.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum GamePollType
{
    Invalid = 0,

    [EnumMember(Value = "empty_db")]
    EmptyDb = 1,

    [EnumMember(Value = "load")]
    Load = 2,

    [EnumMember(Value = "poll")]
    Poll = 3,

    [EnumMember(Value = "timer")]
    Timer = 4,
}
