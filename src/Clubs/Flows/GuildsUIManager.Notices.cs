/*
 * Turns club events and changes of rank or route into inline banners. The OnEvent methods receive
 * an invitation, a request, a refusal or a change of club, and build a notification whose
 * IsStillTrue reads the current state when it is asked. NoticeOfficerPromotion and NoticeDailyGoal
 * are run by data flows of the constructor instead, and remember in _wasOfficer and in a seen flag
 * what needs no second banner.
 */
using Brisko.Core.Util;

namespace Lexaloo.Clubs;

// What banners tell of clubs, whatever the player looks at.
public sealed partial class GuildsUIManager
    : IEventSubscriber<GuildInviteReceivedEvent>,
        IEventSubscriber<GuildJoinRequestReceivedEvent>,
        IEventSubscriber<GuildRefusedEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    /// <summary>
    /// The rank at the last look, needed to tell a promotion from a rank held all along.
    /// InitializeDefaults sets it back to false.
    /// </summary>
    private bool _wasOfficer;

    public void OnEvent(GuildInviteReceivedEvent eventData)
    {
        // On the preview page an invitation gives no banner, whichever club the page shows.
        if (_navigation.CurrentRoute.Value?.RouteName == NavigationRoute.ClubsPreview || !_guilds.IsFeatureUnlocked())
            return;
        var inviter = eventData.UserModel?.DisplayName;
        new StandardInlineNotificationConfig
        {
            MessageLocKey = inviter is null ? "guilds_invite_inline" : "guilds_invite_message_inline",
            MessageReplacements = new Dictionary<string, object?>
            {
                ["guild_name"] = eventData.GuildModel.Name,
                ["inviter_name"] = inviter,
            },
            CtaTextLocKey = "guilds_invite_cta_text",
            Icon = ShieldOf(eventData.GuildModel.GuildIcon),
            ClickHandler = () => ShowPreview(eventData.GuildModel.GuildId),
            IsStillTrue = () => _guilds.HasBeenInvitedByGuild(eventData.GuildModel.GuildId),
        }.Show();
    }

    /// <summary>Every member may let him in. Programs can wait until somebody looks.</summary>
    public void OnEvent(GuildJoinRequestReceivedEvent eventData)
    {
        var user = eventData.UserModel;
        if (user.IsBot)
            return;
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "guilds_request_inline",
            MessageReplacements = new Dictionary<string, object?> { ["name"] = user.DisplayName },
            CtaTextLocKey = "guilds_invite_cta_text",
            User = user,
            ClickHandler = () =>
            {
                // Set before navigating: SelectTab keeps the present value for the Clubs route, so
                // Members stays selected.
                SelectedTab.Value = GuildsMainTab.Members;
                _navigation.NavigateTo(NavigationRoute.Clubs);
            },
            IsStillTrue = () => !IsCurrentRouteOnClubsTab() && _guilds.HasAskedToJoin(user.BriskoAccountId),
        }.Show();
    }

    /// <summary>
    /// Whether a tap leads anywhere is settled when the event comes, whereas IsStillTrue is worked
    /// out each time it is asked.
    /// </summary>
    public void OnEvent(GuildRefusedEvent eventData) =>
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "guilds_refused_inline",
            MessageReplacements = new Dictionary<string, object?> { ["guild_name"] = eventData.Guild.Name },
            Icon = ShieldOf(eventData.Guild.GuildIcon),
            // Who looks at the clubs sees there what it means.
            ClickHandler = IsCurrentRouteOnClubsTab() ? null : () => _navigation.NavigateTo(NavigationRoute.Clubs),
            // It may have thought better of it, or another one has taken him.
            IsStillTrue = () => !_guilds.IsInGuild && !_guilds.HasBeenInvitedByGuild(eventData.Guild.GuildId),
        }.Show();

    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        // Only leaving without a new club starts the reminders. Going from club 3 to club 5 takes
        // the second branch, which needs 5 to be loaded and still marked as asked for, so whoever
        // came in without asking gets no banner.
        if (eventData is { OldGuildId: not null, NewGuildId: null })
            BeginReminding(hasLeft: true);
        else if (
            eventData.NewGuildId is { } joined
            && _guilds.GetGuild(joined) is { } guild
            && _guilds.IsRequestingToJoinGuild(guild)
        )
            TellOfYes(guild);
    }

    /// <summary>He may have gone on playing since he has asked.</summary>
    private void TellOfYes(GuildModel guild) =>
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "guilds_accepted_inline",
            MessageReplacements = new Dictionary<string, object?> { ["guild_name"] = guild.Name },
            CtaTextLocKey = "guilds_officer_promotion_inline_cta",
            Icon = ShieldOf(guild.GuildIcon),
            ClickHandler = () => _navigation.NavigateTo(NavigationRoute.Clubs),
            IsStillTrue = () => !IsCurrentRouteOnClubsTab() && _guilds.CurrentGuild == guild,
        }.Show();

    public void ShowPreview(GuildId guild) =>
        _navigation.NavigateTo(NavigationRoute.ClubsPreview, new ClubsNavigationRouteParameters { GuildId = guild });

    /// <summary>Who looks at his club sees it there. Whoever was one before this start knows it.</summary>
    private void NoticeOfficerPromotion()
    {
        // Stored before any early return, so a promotion that came while the club was on screen or
        // the membership unknown isn't told later. From false to true can give a banner, from true
        // to true gives none, and after a demotion the next promotion counts again.
        var wasOfficer = _wasOfficer;
        _wasOfficer = _guilds.IsCurrentGuildOfficerObservable.Value;
        if (
            wasOfficer
            || !_wasOfficer
            || !_guilds.IsMembershipKnown.Value
            || !_guilds.IsFeatureUnlocked()
            || IsCurrentRouteOnClubsTab()
        )
            return;
        new StandardInlineNotificationConfig
        {
            MessageLocKey = "guilds_officer_promotion_inline_message",
            MessageReplacements = new Dictionary<string, object?> { ["guild_name"] = _guilds.CurrentGuild?.Name },
            CtaTextLocKey = "guilds_officer_promotion_inline_cta",
            Icon = ShieldOf(GuildIcon),
            ClickHandler = () => _navigation.NavigateTo(NavigationRoute.Clubs),
            SeenAt = NavigationRoute.Clubs,
        }.Show();
    }

    /// <summary>Once, over the list of games, as soon as a goal of the day is about the club.</summary>
    private void NoticeDailyGoal()
    {
        // The call that shows the banner stands last, as it has an effect and must not run while
        // another condition fails. A missing manager gives null, which isn't true, so the flag
        // stays unset and the next change of route or membership tries again.
        if (
            IsInitialized.Value
            && _guilds.HasValidCurrentGuild
            && _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Games
            && _remote.WhenFirstFetchComplete.IsCompleted
            && !Seen.HasSeenGuildsDailyGoalInlineNotif.Value
            && _goals()?.TryShowGuildsDailyGoalUnlockedInlineNotification() == true
        )
            Seen.HasSeenGuildsDailyGoalInlineNotif.Value = true;
    }
}
