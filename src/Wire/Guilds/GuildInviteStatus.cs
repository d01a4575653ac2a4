using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>Who may join a club: everybody, whoever is accepted, or only who is invited.</summary>
public enum GuildInviteStatus
{
    Invalid = 0,

    [EnumMember(Value = "OPEN")]
    Open = 1,

    [EnumMember(Value = "CLOSED")]
    Closed = 2,

    [EnumMember(Value = "SECRET")]
    Secret = 3,
}
