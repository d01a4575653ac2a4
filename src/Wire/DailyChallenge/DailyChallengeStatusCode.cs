/*
 * Names how a daily challenge stands; the EnumMember text is the JSON name, apart from the C# one.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum DailyChallengeStatusCode
{
    /// <summary>
    /// Being first it is 0, the default of the enum.
    /// </summary>
    Invalid,

    [EnumMember(Value = "challenge_completed")]
    ChallengeCompleted,

    /// <summary>There are no more boards today.</summary>
    [EnumMember(Value = "limit_reached")]
    LimitReached,

    [EnumMember(Value = "status")]
    Status,
}
