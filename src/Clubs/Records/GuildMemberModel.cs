using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <param name="JoinTimestampSeconds">In seconds of Unix time.</param>
public sealed record GuildMemberModel(Pid PlayerId, long JoinTimestampSeconds)
{
    /// <summary>One can have several at once.</summary>
    public HashSet<GuildRole> Roles { get; } = [];
}
