/*
 * Tells whether a kind of challenge is opted into; the texts are in upper case.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum ChallengeOptInStatus
{
    [EnumMember(Value = "NONE")]
    None = 0,

    [EnumMember(Value = "IN")]
    In = 1,

    [EnumMember(Value = "OUT")]
    Out = 2,
}
