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
            nameof(AcceptOrRejectPlayerToCurrentGuildAsync)
        );
        CurrentGuildRequests.RemoveAll(request => request.Id == player);
    }

    public Task RemovePlayerFromCurrentGuildAsync(Pid player) =>
        Change(
            guild => _service.RemovePlayerFromGuild(player, guild, isLeader: false),
            nameof(RemovePlayerFromCurrentGuildAsync)
        );

    /// <summary>The lead passes over in one step.</summary>
    public Task PromotePlayerToLeaderAsync(Pid player) =>
        Change(guild => _service.AddRoleToPlayer(player, guild, GuildRole.Leader), nameof(PromotePlayerToLeaderAsync));

    public Task PromotePlayerToOfficerAsync(Pid player) =>
        Change(
            guild => _service.AddRoleToPlayer(player, guild, GuildRole.Officer),
            nameof(PromotePlayerToOfficerAsync)
        );

    public Task RemovePlayerFromOfficerAsync(Pid player) =>
        Change(
            guild => _service.RemoveRoleFromPlayer(player, guild, GuildRole.Officer),
            nameof(RemovePlayerFromOfficerAsync)
        );

    /// <summary>The others' clients are told of it. The player's own line may be down, so it asks.</summary>
    private async Task Change(
        Func<GuildId, Task<ServiceClientResult<GuildsBaseDataResponse>>> change,
        string methodName
    )
    {
        var id = CurrentValidGuildId;
        GuildsUtils.ValueOrThrow(await change(id), methodName);
        try
        {
            await FetchGuildFullAsync(id);
        }
        catch (GuildErrorException e)
        {
            Log<GuildsManager>.Warn("What has changed in the club is seen later: {0}", e.Message);
        }
    }
}
