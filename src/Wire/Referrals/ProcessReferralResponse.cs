using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What became of the thanks for an invitation.</summary>
public enum ProcessReferralResponse
{
    Invalid = 0,

    /// <summary>Both have their box, now or since earlier.</summary>
    [EnumMember(Value = "Already Received")]
    AlreadyReceived = 1,

    [EnumMember(Value = "Incomplete Data")]
    IncompleteData = 2,
}
