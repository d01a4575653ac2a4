/*
 * Brings the player's club, its members, its requests and his invitations up to date with what the
 * back end pushes. OnNotified hands each notification to Hear, which first settles invitations,
 * refusals and the player's own joining or ejection. After that it lets through only news of the
 * current club, and either changes the cached GuildModel or calls one of the async Take methods,
 * which fetch requests, invitations or profiles. Each notification also raises _news, by which
 * Change can tell that its answer is older than what was told.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

// What the back end tells by itself. Whatever names another club is late, and counts for nothing here.
public sealed partial class GuildsManager : IEventSubscriber<GuildsHqxMetaDataUpdatedHubletEvent>
{
    /// <summary>Counts what was told, and whom the player invites: older answers don't know of it.</summary>
    private int _news;

    public void OnEvent(GuildsHqxMetaDataUpdatedHubletEvent eventData)
    {
        if (CurrentGuild is not { } guild)
            return;
        guild.Update(eventData.EventData);
        // After the update, so that whoever is triggered finds the new data in the club.
        CurrentGuildMetaUpdatedObservable.Trigger();
    }

    private void FetchMissed()
    {
        // Raised before FetchIfNeeded runs, as after a warm launch: notifications may have passed
        // unheard while the line was down.
        _mayHaveMissedSomething = true;
        FetchIfNeeded();
    }

    private void OnNotified(object? sender, GuildNotification news) =>
        Hear(news).DoNotAwait(Log<GuildsManager>.Instance);

    private Task Hear(GuildNotification news)
    {
        // Counts before anything is sorted out. If Change started at 4 and this makes it 5, Change
        // doesn't take the club from its answer.
        _news++;
        var isOwn = news.PlayerId == PlayerPid;
        // Invitations and refusals have to leave before the check against the current club, which
        // would drop them.
        if (news.Type == GuildNotificationType.InvitationReceived)
            return TakeInvitation(news);
        if (news.Type == GuildNotificationType.RequestRefused)
            return FetchCurrentUserRequestsAsync();
        // Noted before the branches below return, so that a join is on record even when nothing
        // else is done about it.
        if (isOwn && news.Type is (GuildNotificationType.PlayerJoined or GuildNotificationType.PlayerEjected))
            _toldMeanwhile = news;
        // Only a join that comes as a surprise needs a fetch, not one during a move or into the
        // club that is already current.
        if (news.Type == GuildNotificationType.PlayerJoined && isOwn)
            return _isMoving.Value || Model.CurrentGuildId == news.GuildId ? Task.CompletedTask : _fetching.Begin();
        // He may have been in the club before its page could show.
        if (
            news.Type == GuildNotificationType.PlayerEjected
            && isOwn
            && (Model.CurrentGuildId ?? news.GuildId) == news.GuildId
            && GetGuild(news.GuildId) is { } lost
        )
        {
            // SetCurrentGuildId(null) keeps the name that is set here; only a real id clears it.
            // With club 5 current, an ejection from club 8 doesn't get this far.
            SetRemovedFromGuild(lost);
            SetCurrentGuildId(null);
            return Task.CompletedTask;
        }
        if (Model.CurrentGuildId != news.GuildId || CurrentGuild is not { } guild)
            return Task.CompletedTask;
        switch (news.Type)
        {
            case GuildNotificationType.RequestReceived:
                return TakeRequest(news.PlayerId);
            case GuildNotificationType.PlayerJoined:
                return TakeMember(guild, news);
            // On another device.
            case GuildNotificationType.PlayerLeft when isOwn:
                // He went himself, so no removal is noted and no cooldown begins here.
                SetCurrentGuildId(null);
                break;
            case GuildNotificationType.PlayerLeft:
                guild.RemoveMember(news.PlayerId);
                ForgetGuildOfOthers(news.GuildId, news.PlayerId);
                CurrentGuildMemberCountTrigger.Trigger();
                break;
            case GuildNotificationType.RoleAdded or GuildNotificationType.RoleRemoved when news.Member is { } member:
                guild.Update(GuildsUtils.ToData(member));
                // The role may be the player's own, and the role observables change only when they
                // are set again.
                UpdateObservables();
                GameEventBus.Instance.Dispatch(new GuildMemberRoleChangedEvent(news.PlayerId, guild.GuildId));
                break;
            case GuildNotificationType.AttributesChanged when news.Attributes is { } looks:
                guild.Update(GuildsUtils.ToData(looks));
                break;
            case GuildNotificationType.ExtendedAttributesChanged:
                guild.Update(GuildsUtils.Read<GuildExtendedAttributesData>(news.Settings));
                break;
            case GuildNotificationType.MetaAttributesChanged:
                guild.Update(GuildsUtils.Read<GuildMetaData>(news.Settings));
                CurrentGuildMetaUpdatedObservable.Trigger();
                break;
        }
        return Task.CompletedTask;
    }

    /// <summary>It may also have been answered.</summary>
    private async Task TakeRequest(Pid player)
    {
        // Read before the fetch changes the list: a request that was already there isn't announced
        // twice.
        var isKnown = HasAskedToJoin(player);
        await FetchCurrentGuildRequestsAsync();
        if (!isKnown && HasAskedToJoin(player) && _users.GetUser(player) is { } user)
            GameEventBus.Instance.Dispatch(new GuildJoinRequestReceivedEvent(user));
    }

    private async Task TakeMember(GuildModel guild, GuildNotification news)
    {
        if (news.Member is not { } member)
            return;
        guild.Update(GuildsUtils.ToData(member));
        CurrentGuildRequests.RemoveAll(request => request.Id == member.PlayerId);
        InvitedPlayers.Remove(member.PlayerId);
        CurrentGuildMemberCountTrigger.Trigger();
        // Asked after the update. With room for 30, the event goes out when MemberCount has
        // reached 30.
        if (IsGuildFull(guild))
            GameEventBus.Instance.Dispatch(GuildBecameFullEvent.Instance);
        // Lists show only whom the app knows by name.
        if (await _users.FetchUsersAndProfilesByVridsAsync([member.PlayerId], UserGroup.Guilds))
            GameEventBus.Instance.Dispatch(new GuildMemberListUpdatedEvent(guild.GuildId));
    }

    private async Task TakeInvitation(GuildNotification news)
    {
        if (Config.GuildsShouldFetchInvitesOnHublet)
            await FetchAllInvitesForCurrentPlayerAsync();
        else if (IsInvitesEnabled)
            await KeepInvitation(new(news.GuildId, news.Time, news.Sender));
        // Announces nothing unless the invitation is held by now, whichever way it came.
        await TellOfInvitation(news.GuildId, news.Sender);
    }

    /// <summary>Who had no clubs yet when somebody invited him hasn't heard of it.</summary>
    private async Task TellOfEarlierInvitation()
    {
        await FetchAllInvitesForCurrentPlayerAsync();
        // Only the newest is told, however many wait; with none, nothing is.
        if (CurrentInvites.Values.MaxBy(static invitation => invitation.CreatedTimestamp) is { } newest)
            await TellOfInvitation(newest.Id, newest.InviterPlayerId);
    }

    private async Task TellOfInvitation(GuildId guildId, Pid? sender)
    {
        // The event carries the club's model, so a club that isn't cached can't be announced.
        if (!HasBeenInvitedByGuild(guildId) || GetGuild(guildId) is not { } guild)
            return;
        if (sender is { } inviter)
            await _users.FetchUsersAndProfilesByVridsAsync([inviter], UserGroup.Miscellaneous);
        GameEventBus.Instance.Dispatch(
            new GuildInviteReceivedEvent(guild, sender is { } known ? _users.GetUser(known) : null)
        );
    }
}
