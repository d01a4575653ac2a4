using System.Runtime.CompilerServices;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

// What leader and officers do.
public sealed partial class GuildsManager
{
    /// <summary>Who asks to join the player's club.</summary>
    public ObservableList<GuildJoinInfo<Pid>> CurrentGuildRequests { get; } = [];

    public bool HasAskedToJoin(Pid player) => CurrentGuildRequests.Any(request => request.Id == player);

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

    public async Task<Verdict> AcceptOrRejectPlayerToCurrentGuildAsync(Pid player, bool accept)
    {
        var verdict = await Change(guild => _service.AcceptOrDeclineRequestToJoinGuild(player, guild, accept));
        CurrentGuildRequests.RemoveAll(request => request.Id == player);
        // Whoever stands among the members is let in, though there was no answer.
        return accept && CurrentGuild?.FindMember(player) is not null ? Verdict.Taken : verdict;
    }

    public Task<Verdict> RemovePlayerFromCurrentGuildAsync(Pid player) =>
        Change(guild => _service.RemovePlayerFromGuild(player, guild, isLeader: null));

    /// <summary>The lead passes over in one step.</summary>
    public Task<Verdict> PromotePlayerToLeaderAsync(Pid player) =>
        Change(guild => _service.AddRoleToPlayer(player, guild, GuildRole.Leader));

    public Task<Verdict> PromotePlayerToOfficerAsync(Pid player) =>
        Change(guild => _service.AddRoleToPlayer(player, guild, GuildRole.Officer));

    public Task<Verdict> RemovePlayerFromOfficerAsync(Pid player) =>
        Change(guild => _service.RemoveRoleFromPlayer(player, guild, GuildRole.Officer));

    /// <summary>Shows the club as the answer has it, and looks once more behind that: a repeated answer is an old one.</summary>
    /// <returns>Whether it is done, or on its way.</returns>
    /// <exception cref="GuildErrorException">The back end said no.</exception>
    private async Task<Verdict> Change<T>(
        Func<GuildId, Task<ServiceClientResult<T>>> change,
        [CallerMemberName] string methodName = ""
    )
        where T : GuildsBaseDataResponse
    {
        var (id, news) = (CurrentValidGuildId, _news);
        var answer = await change(id);
        if (answer.ResponseValue?.Club is { } club && news == _news)
            Take(club);
        var look = LookAgain(id);
        if (answer.Verdict == Verdict.Open)
            // Perhaps it is done all the same.
            await look;
        else
            try
            {
                GuildsUtils.ValueOrThrow(answer, methodName);
            }
            // Who isn't in the club any more may do nothing there, and perhaps nobody has told him yet.
            catch (GuildErrorException e) when (e.GuildError == GuildError.PermissionDenied)
            {
                await RefreshCurrentGuild();
                if (Model.CurrentGuildId == id)
                    throw;
                throw new GuildErrorException(GuildError.PlayerNotInGuild, e.Message);
            }
        return answer.Verdict;
    }

    private async Task LookAgain(GuildId id)
    {
        try
        {
            await FetchGuildFullAsync(id);
        }
        catch (Exception e)
        {
            Log<GuildsManager>.Warn("What has changed in the club is seen later: {0}", e.Message);
        }
    }
}
