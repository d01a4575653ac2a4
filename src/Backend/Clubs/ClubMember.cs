using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <param name="Joined">In seconds of Unix time.</param>
internal sealed record ClubMember(HqxId Player, long Joined, ClubRank Rank, bool IsFounder)
{
    public IEnumerable<GuildRole> Roles =>
        [GuildRole.Member, .. RoleOf(Rank), .. IsFounder ? [GuildRole.Creator] : Array.Empty<GuildRole>()];

    /// <summary>What the rank adds to being a member.</summary>
    public static GuildRole[] RoleOf(ClubRank rank) =>
        rank switch
        {
            ClubRank.Leader => [GuildRole.Leader],
            ClubRank.Officer => [GuildRole.Officer],
            _ => [],
        };

    public GuildMemberData ToData() =>
        new()
        {
            PlayerId = Accounts.PidOf(Player),
            JoinDate = Joined,
            Roles = [.. Roles.Select(static role => role.WrapStringEnum())],
        };
}
