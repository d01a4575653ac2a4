using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// Invitations that the club sends, and those that the player gets.
public sealed partial class GuildsManager
{
    public bool IsInvitesEnabled => IsEnabledAndFeatureUnlocked;

    /// <summary>How many can be invited at once.</summary>
    public int MaxGuildInvites => (int)Config.MaxGuildInvites;

    /// <summary>Who is invited into the player's club, and when that was, in seconds of Unix time.</summary>
    public Dictionary<Pid, long> InvitedPlayers { get; } = [];

    /// <summary>Those whom the player himself has invited into his club.</summary>
    public ICollection<Pid> CurrentPlayerInvitedVrids => _remote.Model.CurrentPlayerInvitedVrids;

    /// <summary>The clubs that have invited the player.</summary>
    public Dictionary<GuildId, GuildJoinInfo<GuildId>> CurrentInvites { get; } = [];

    /// <summary>Before, nobody knows who has invited the player.</summary>
    public bool HasFetchedInvitations { get; private set; }

    public bool HasBeenInvitedByGuild(GuildId guildId) => CurrentInvites.ContainsKey(guildId);

    /// <returns>Whom the invitation didn't reach, and why. An earlier one stands as well.</returns>
    public async Task<IReadOnlyDictionary<Pid, GuildError>> InvitePlayersToGuildAsync(IReadOnlyCollection<Pid> players)
    {
        var id = CurrentValidGuildId;
        var outcomes = await Task.WhenAll([.. players.Select(player => Invite(player, id))]);
        if (outcomes.Any(static outcome => outcome.Error == GuildError.PermissionDenied))
            await RefreshCurrentGuild();
        return outcomes
            .Where(static outcome => outcome.Error is not null)
            .ToDictionary(static outcome => outcome.Player, static outcome => outcome.Error!.Value);
    }

    /// <summary>Takes an invitation back.</summary>
    public async Task CancelInviteForPlayerAsync(Pid player)
    {
        var answer = await _directory.GuildInvitePlayerCancel(CurrentValidGuildId, player);
        if (!answer.IsSuccessful)
        {
            Log<GuildsManager>.Info("Error cancelling invite, code {0}", answer.ErrorInfo);
            return;
        }
        _news++;
        InvitedPlayers.Remove(player);
        CurrentPlayerInvitedVrids.Remove(player);
    }

    /// <summary>Learns who is invited into the player's club. What nobody has answered for days is taken back.</summary>
    public async Task FetchAllInvitesForCurrentGuildAsync()
    {
        var invited = GuildsUtils.ValueOrThrow(
            await FetchNewest(() => _directory.GuildInvitesSentFull(CurrentValidGuildId))
        );
        InvitedPlayers.Clear();
        foreach (var invitation in invited)
            InvitedPlayers[invitation.Id] = invitation.CreatedTimestamp;
        foreach (
            var answered in CurrentPlayerInvitedVrids.Where(player => !InvitedPlayers.ContainsKey(player)).ToList()
        )
            CurrentPlayerInvitedVrids.Remove(answered);
        await Task.WhenAll([
            .. invited
                .Where(invitation => IsInviteExpired(invitation.CreatedTimestamp))
                .Select(invitation => CancelInviteForPlayerAsync(invitation.Id)),
        ]);
    }

    /// <summary>Learns who has invited the player. Old invitations are declined.</summary>
    public async Task FetchAllInvitesForCurrentPlayerAsync()
    {
        await Task.WhenAll(WhenInitialized, _users.WhenCurrentUser);
        if (!IsInvitesEnabled)
            return;
        var answer = await FetchNewest(() => _directory.PlayerInvitesReceivedFull(CurrentValidPid));
        if (!answer.IsSuccessful)
        {
            Log<GuildsManager>.Warn("FetchAllInvitesForCurrentPlayerAsync error {0}", answer.ErrorInfo);
            return;
        }
        CurrentInvites.Clear();
        foreach (var invitation in answer.SuccessValue)
            CurrentInvites[invitation.Id] = invitation;
        HasFetchedInvitations = true;
        foreach (var old in answer.SuccessValue.Where(invitation => IsInviteExpired(invitation.CreatedTimestamp)))
            DeclineInvitation(old.Id);
        GuildId[] unknown = [.. CurrentInvites.Keys.Where(id => GetGuild(id) is null)];
        if (unknown.Length > 0)
            await FetchBatchGuildsAsync(unknown);
        GameEventBus.Instance.Dispatch(GuildCurrentInvitesChangedEvent.Instance);
    }

    /// <summary>The player doesn't want to join.</summary>
    public void DeclineInvitation(GuildId guildId)
    {
        RemoveInvitation(guildId);
        _service
            .AcceptOrDeclineRequestToJoinGuild(CurrentValidPid, guildId, accept: false)
            .DoNotAwait(Log<GuildsManager>.Instance);
    }

    private async Task KeepInvitation(GuildJoinInfo<GuildId> invitation)
    {
        CurrentInvites[invitation.Id] = invitation;
        if (GetGuild(invitation.Id) is null)
            await FetchBatchGuildsAsync([invitation.Id]);
        GameEventBus.Instance.Dispatch(GuildCurrentInvitesChangedEvent.Instance);
    }

    private bool IsInviteExpired(long createTimestampSeconds) =>
        createTimestampSeconds + Config.GuildsInviteExpiryTimeSeconds < TimeUtils.ServerUnix();

    private void RemoveInvitation(GuildId guildId)
    {
        if (CurrentInvites.Remove(guildId))
            GameEventBus.Instance.Dispatch(GuildCurrentInvitesChangedEvent.Instance);
    }

    private async Task<(Pid Player, GuildError? Error)> Invite(Pid player, GuildId guildId)
    {
        try
        {
            GuildsUtils.ValueOrThrow(await _service.InvitePlayerToGuild(player, guildId));
        }
        catch (GuildErrorException e) when (e.GuildError == GuildError.PlayerAlreadyInGuild)
        {
            // He has come by himself.
            return (player, null);
        }
        catch (GuildErrorException e) when (e.GuildError != GuildError.PlayerAlreadyInvited)
        {
            Log<GuildsManager>.Info("An invitation didn't arrive: {0}", e.Message);
            return (player, e.GuildError);
        }
        catch (GuildErrorException)
        {
            // An earlier invitation stands.
        }
        // He had asked to join, so that he has come at once.
        if (IsPlayerInGuild(player))
            return (player, null);
        _news++;
        InvitedPlayers[player] = TimeUtils.ServerUnix();
        CurrentPlayerInvitedVrids.Add(player);
        return (player, null);
    }

    /// <summary>They were invited into a club that isn't the player's any more.</summary>
    private async Task ForgetInvited()
    {
        InvitedPlayers.Clear();
        var invited = CurrentPlayerInvitedVrids;
        await _remote.WhenFirstFetchComplete;
        if (!IsInGuild && invited == CurrentPlayerInvitedVrids)
            invited.Clear();
    }
}
