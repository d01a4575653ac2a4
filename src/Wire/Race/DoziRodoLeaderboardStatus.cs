/*
 * Tells how a race stands; Active, being 0, is the enum's default value.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum DoziRodoLeaderboardStatus
{
    [EnumMember(Value = "active")]
    Active,

    [EnumMember(Value = "won")]
    Won,

    [EnumMember(Value = "lost")]
    Lost,
}
