/*
 * Keeps the inbox in step with the invitations to clubs. Compare runs when the inbox's messages
 * update and when the invitations change; it works out which invitations are still valid, hides
 * the messages that match none, and pushes those that are missing. IdOf and EndOf tie both sides
 * together, as they give an invitation its message id and its end.
 */
using System.Globalization;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Has the clubs that have invited the player stand in his inbox, and no others.</summary>
public sealed class GuildsInboxUIManager : InjectableBase
{
    /// <summary>
    /// Marks the messages that this class looks after; IsOutdated leaves others alone.
    /// </summary>
    private const string IdPrefix = "guildInvite_";
    private const string LinkPrefix = "?lx_action=navigate&lx_screen=guild_preview&lx_guild_id=";

    private readonly GuildsManager _guilds;
    private readonly InboxManager _inbox;
    private readonly InboxScreenUIManager _screens;
    private readonly UserManager _users;
    private readonly ConfigManager _config;

    public GuildsInboxUIManager(
        GuildsManager guilds,
        InboxManager inbox,
        InboxScreenUIManager screens,
        UserManager users,
        ConfigManager config
    )
    {
        (_guilds, _inbox, _screens, _users, _config) = (guilds, inbox, screens, users, config);
        Own(new DataFlowAction(Compare, invokeNow: false, inbox.MessagesUpdated));
        Init(guilds, inbox, screens, users, config);
    }

    protected override void InitializeInternal() => Events.Add<GuildCurrentInvitesChangedEvent>(Compare);

    /// <summary>The same invitation always gives the same message.</summary>
    private static string IdOf(GuildJoinInfo<GuildId> invitation) =>
        string.Create(CultureInfo.InvariantCulture, $"{IdPrefix}{invitation.Id}_{invitation.CreatedTimestamp}");

    /// <summary>
    /// Club 42 at second 1700 gives the id guildInvite_42_1700. If it invites again at 1800 the id
    /// differs, so the old message is hidden and a new one is pushed.
    /// </summary>
    private void Compare()
    {
        // Before, an answered invitation can't be told from one that nobody has asked for yet.
        if (!_inbox.MessagesUpdated.Value || !_guilds.HasFetchedInvitations)
            return;
        // The inbox keeps no message that has ended.
        var valid = _guilds
            .CurrentInvites.Values.Where(invitation => EndOf(invitation) > TimeUtils.ServerUnixMS())
            .ToDictionary(IdOf);
        // Copied to a list first, as hiding a message may change the collection that is being
        // read.
        foreach (var message in _inbox.Messages.Where(IsOutdated).ToList())
            _screens.MarkMessageAsHidden(message.Id);
        // Only a missing message is pushed, so running again adds nothing for those that are
        // there. The pushes aren't awaited.
        foreach (var (id, invitation) in valid)
            if (_inbox.GetMessage(id) is null)
                Push(id, invitation).DoNotAwait(Log<GuildsInboxUIManager>.Instance);

        bool IsOutdated(InboxMessageModel message) =>
            message.Id.StartsWith(IdPrefix, StringComparison.Ordinal) && !valid.ContainsKey(message.Id);
    }

    private async Task Push(string id, GuildJoinInfo<GuildId> invitation)
    {
        // An unknown club has no name to show. Nothing is pushed, so a later Compare can try
        // again.
        if (_guilds.GetGuild(invitation.Id) is not { } guild)
            return;
        var inviter = await FindInviter(invitation);
        await _inbox.PushToInbox(
            new()
            {
                Id = id,
                MsgType = new(InboxMessageType.Deeplink),
                Title = LocFormatData.Of("guilds_invite_title", guild.Name),
                Message = inviter is null
                    ? LocFormatData.Of("guilds_invite_message", guild.Name)
                    : LocFormatData.Of("guilds_invite_with_inviter", inviter.DisplayName),
                CtaText = LocFormatData.Of("guilds_invite_cta_text"),
                CtaDeeplink = $"{LinkPrefix}{guild.GuildId}",
                ImageUrlData = new LocDefaultTextData($"guilds/${guild.GuildIcon ?? GuildsUtils.DefaultGuildIcon}$"),
                StartTimestamp = invitation.CreatedTimestamp * TimeUtils.SecondInMillis,
                EndTimestamp = EndOf(invitation),
                ExpiryPrefix = LocFormatData.Of("guilds_invite_expiry_prefix"),
                ShowExpiry = true,
                IsOfPlayer = true,
            }
        );
    }

    /// <summary>
    /// Seconds go in and milliseconds come out: created at 1000 with an expiry of 600 ends at
    /// 1600000. Compare wants an end later than now, so at that very millisecond the invitation is
    /// over.
    /// </summary>
    private long EndOf(GuildJoinInfo<GuildId> invitation) =>
        (invitation.CreatedTimestamp + _config.CurrentConfiguration.GuildsInviteExpiryTimeSeconds)
        * TimeUtils.SecondInMillis;

    private async Task<UserModel?> FindInviter(GuildJoinInfo<GuildId> invitation)
    {
        if (invitation.InviterPlayerId is not { } inviter)
            return null;
        // Fetched only when unknown. The second look may still find nobody, and then the message
        // is the one without an inviter.
        if (_users.GetUser(inviter) is null)
            await _users.FetchUsersAndProfilesByVridsAsync([inviter], UserGroup.Miscellaneous);
        return _users.GetUser(inviter);
    }
}
