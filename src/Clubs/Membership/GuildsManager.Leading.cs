using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

// What leader and officers do.
public sealed partial class GuildsManager
{
    /// <summary>Who asks to join the player's club.</summary>
    public ObservableList<GuildJoinInfo<Pid>> CurrentGuildRequests { get; } = [];

    public async Task FetchCurrentGuildRequestsAsync()
    {
        var id = CurrentValidGuildId;
        var requests = await FetchNewest(async () =>
        {
            var requests = GuildsUtils.ValueOrThrow(await _directory.GuildRequestsReceivedFull(id));
            await _users.FetchUsersAndProfilesByVridsAsync(
                requests.Select(static request => request.Id),
                UserGroup.Miscellaneous
            );
            return requests;
        });
        if (Model.CurrentGuildId != id)
            return;
        CurrentGuildRequests.RemoveAll(request => !requests.Contains(request));
        CurrentGuildRequests.AddRange(requests.Except(CurrentGuildRequests).ToList());
    }

    public async Task AcceptOrRejectPlayerToCurrentGuildAsync(Pid player, bool accept)
    {
        await Change(
            guild => _service.AcceptOrDeclineRequestToJoinGuild(player, guild, accept),
            nameof(AcceptOrRejectPlayerToCurrentGuildAsync),
            guild => accept && guild.FindMember(player) is not null
        );
        CurrentGuildRequests.RemoveAll(request => request.Id == player);
    }

    public Task RemovePlayerFromCurrentGuildAsync(Pid player) =>
        Change(
            guild => _service.RemovePlayerFromGuild(player, guild, isLeader: false),
            nameof(RemovePlayerFromCurrentGuildAsync),
            guild => guild.FindMember(player) is null
        );

    /// <summary>The lead passes over in one step.</summary>
    public Task PromotePlayerToLeaderAsync(Pid player) =>
        Change(
            guild => _service.AddRoleToPlayer(player, guild, GuildRole.Leader),
            nameof(PromotePlayerToLeaderAsync),
            guild => HasRole(guild, player, GuildRole.Leader)
        );

    public Task PromotePlayerToOfficerAsync(Pid player) =>
        Change(
            guild => _service.AddRoleToPlayer(player, guild, GuildRole.Officer),
            nameof(PromotePlayerToOfficerAsync),
            guild => HasRole(guild, player, GuildRole.Officer)
        );

    public Task RemovePlayerFromOfficerAsync(Pid player) =>
        Change(
            guild => _service.RemoveRoleFromPlayer(player, guild, GuildRole.Officer),
            nameof(RemovePlayerFromOfficerAsync),
            guild => !HasRole(guild, player, GuildRole.Officer)
        );

    private static bool HasRole(GuildModel guild, Pid player, GuildRole role) =>
        guild.FindMember(player)?.Roles.Contains(role) == true;

    /// <summary>
    /// The others' clients are told of it. The player's own line may be down, so it asks, and goes by the club if the
    /// answer was lost.
    /// </summary>
    private async Task Change(
        Func<GuildId, Task<ServiceClientResult<GuildsBaseDataResponse>>> change,
        string methodName,
        Func<GuildModel, bool> hasChanged
    )
    {
        var id = CurrentValidGuildId;
        var answer = await change(id);
        var isThere = false;
        try
        {
            isThere = hasChanged(await FetchGuildFullAsync(id));
        }
        catch (GuildErrorException e)
        {
            Log<GuildsManager>.Warn("What has changed in the club is seen later: {0}", e.Message);
        }
        if (!isThere)
            GuildsUtils.ValueOrThrow(answer, methodName);
    }
}
