using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// What waits for the player in his club, as the tabs tell.
public sealed partial class GuildsUIManager
{
    private const int DefaultJoinBadgeCooldownMinutes = 7 * 24 * 60;
    private const int DefaultHideJoinBadgeMinutes = 42 * 24 * 60;

    /// <summary>The first look at the clubs after leaving one doesn't count.</summary>
    private bool _justLeftGuild;

    public int NumUnreadGameRequests =>
        Messages.Count(message => message.Meta?.Type.Value == MessageType.GuildStartGameRequest && IsUnread(message));

    public int NumUnreadChatMessages =>
        Messages.Count(message => message.Meta?.Type.Value != MessageType.GuildStartGameRequest && IsUnread(message));

    public int ChatTabBadgeCount => NumUnreadGameRequests;

    public int TabBadgeCount =>
        ChatTabBadgeCount
        + NumUnreadJoinRequests
        + (ShouldShowOfficerPromotionOverlay ? 1 : 0)
        + (ShouldShowPromotionFtueOverlay ? 1 : 0)
        + (_guilds.RemovedFromGuildName.Value is null ? 0 : 1);

    /// <summary>There are clubs, and the player has none: shown now and then, for some weeks.</summary>
    public bool ShouldShowNewJoinBadge =>
        _guilds is { IsInGuild: false, IsMembershipKnown.Value: true, RemovedFromGuildName.Value: null }
        && !IsCurrentRouteOnClubsTab()
        && _guilds.GameRequestTimes.HasComeMS(Seen.ResurfaceNewJoinBadgeTimestampMillis.Value)
        && !(Seen.PermanentlyHideNewJoinBadgeTimestampMillis.Value < TimeUtils.ServerUnixMS());

    private IEnumerable<ConversationMessageResponse> Messages =>
        _guilds.CurrentGuild is { } guild
            ? _talks.GetConversationFromId(GuildTalk.IdOf(guild.GuildId)!)?.GetConversationMessages() ?? []
            : [];

    /// <summary>The player sees the club's talk.</summary>
    public void UpdateLastSeenMessageTimestamp()
    {
        if (NumUnreadChatMessages + NumUnreadGameRequests > 0)
            Seen.LastSeenMessageTimestampMillis.Value = TimeUtils.ServerUnixMS() + (long)ReadingTime.TotalMilliseconds;
    }

    /// <summary>The player looks at the clubs: they needn't call for him for a while.</summary>
    public void TakeNoteOfVisit()
    {
        if (!_justLeftGuild && !_guilds.IsInGuild)
            Seen.ResurfaceNewJoinBadgeTimestampMillis.Value = In(
                "badge_cooldown_minutes",
                DefaultJoinBadgeCooldownMinutes
            );
        _justLeftGuild = false;
    }

    private bool IsUnread(ConversationMessageResponse message) =>
        !GuildChatEntries.IsOwn(message, _users.CurrentUser?.BriskoAccountId)
        && message.CreationTime * TimeUtils.SecondInMillis > Seen.LastSeenMessageTimestampMillis.Value
        && GuildChatEntries.IsShown(
            message,
            _guilds,
            _users,
            _talks,
            withTexts: _settings.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
        );

    private long In(string variable, int otherwise) =>
        TimeUtils.ServerUnixMS()
        + (Optimization?.GetOrDefaultVariable(variable, otherwise) ?? otherwise) * (long)TimeUtils.MinuteInMillis;

    /// <summary>Whoever has no club is reminded of them until then.</summary>
    private void BeginReminding(bool hasLeft)
    {
        if (!hasLeft && Seen.PermanentlyHideNewJoinBadgeTimestampMillis.Value is not null)
            return;
        Seen.PermanentlyHideNewJoinBadgeTimestampMillis.Value = In(
            "badge_permanent_hide_minutes",
            DefaultHideJoinBadgeMinutes
        );
        if (!hasLeft)
            return;
        _justLeftGuild = true;
        Seen.ResurfaceNewJoinBadgeTimestampMillis.Value = TimeUtils.ServerUnixMS();
    }
}
