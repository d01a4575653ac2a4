using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a member is in a club. One can be several things at once.</summary>
public enum GuildRole
{
    Invalid = 0,

    [EnumMember(Value = "CREATOR")]
    Creator = 1,

    [EnumMember(Value = "LEADER")]
    Leader = 2,

    [EnumMember(Value = "MEMBER")]
    Member = 3,

    [EnumMember(Value = "OFFICER")]
    Officer = 4,

    [EnumMember(Value = "OWNER")]
    Owner = 5,
}
