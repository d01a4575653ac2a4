/*
 * Ties each kind of sequence to its name in SoloChallengeSequenceTypes, for serializers that heed
 * EnumMember.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Solo;

public enum SoloChallengeSequenceType
{
    [EnumMember(Value = SoloChallengeSequenceTypes.MiniLadders)]
    MiniLadder = 0,

    /// <summary>One ladder for a weekend.</summary>
    [EnumMember(Value = SoloChallengeSequenceTypes.Flash)]
    Flash = 1,
}
