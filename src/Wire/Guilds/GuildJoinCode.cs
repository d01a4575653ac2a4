using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What has become of a player's wish to join a club.</summary>
public enum GuildJoinCode
{
    None = 0,

    [EnumMember(Value = "REQUEST_JOIN_OPEN_GUILD_CREATED")]
    OpenGuildJoined = 1,

    [EnumMember(Value = "REQUEST_JOIN_CLOSED_GUILD_CREATED")]
    ClosedGuildAsked = 2,

    [EnumMember(Value = "REQUEST_JOIN_INVITE_ACCEPT_SUCCEEDED")]
    InvitationAccepted = 3,
}
