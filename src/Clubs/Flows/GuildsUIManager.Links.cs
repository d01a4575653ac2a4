/*
 * Decides whether a link to a club can be followed, and follows it. WhenKnown loads the club that
 * a link names and keeps its id in _gone if the back end no longer has it; GoalOf only reads that
 * field, so its answer covers a vanished club once WhenKnown has finished. ExecuteDeepLink joins a
 * club if asked, opens the clubs page and goes on from there to a tab or a further page.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Observables;

namespace Lexaloo.Clubs;

// Where links lead.
public sealed partial class GuildsUIManager : IDeepLinkHandler
{
    /// <summary>A club that a link has named, and that is no more.</summary>
    private GuildId? _gone;

    public async Task WhenKnown(DeepLinkParameters parameters)
    {
        if (!_guilds.IsGuildsEnabled)
            return;
        await _guilds.WhenFetched();
        if (GuildOf(parameters) is not { } id || _guilds.GetGuild(id) is not null)
            return;
        try
        {
            // The result isn't used here; what counts is whether the call throws.
            await _guilds.FetchGuildFullAsync(id);
        }
        catch (GuildErrorException e)
        {
            // Other club errors end here and leave _gone alone, so a passing failure doesn't mark
            // the club as vanished.
            if (e.GuildError is GuildError.GuildNotFound or GuildError.GuildIsInactive)
                _gone = id;
        }
    }

    /// <summary>
    /// After club 7 was not found, a link to 7 makes the condition false, while one to 8, or one
    /// that names no club, keeps it true as long as clubs are enabled. Only the latest vanished
    /// club is remembered.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        LinkGoal.ElsewhereIf(_guilds.IsGuildsEnabled && (GuildOf(parameters) is not { } id || id != _gone));

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxScreenEnum == DeepLinkScreen.Guilds && parameters.LxAutoJoin == true)
        {
            if (!_guilds.IsInGuild)
                await FetchFirstRecommendations();
            await TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        }
        // Awaited before the switch, so tab events and further pages come after the clubs page.
        // Links without a matching case end here, such as the trophies for a player without a
        // club.
        if (_navigation.CurrentRoute.Value?.RouteName != NavigationRoute.Clubs)
            await _navigation.NavigateToAsync(NavigationRoute.Clubs);
        switch (parameters.LxScreenEnum)
        {
            case DeepLinkScreen.Guilds when parameters.LxTab is { } tab:
                GameEventBus.Instance.Dispatch(new GuildsScreenDeeplinkTabEvent(tab));
                break;
            case DeepLinkScreen.GuildsLeaderboard:
                GameEventBus.Instance.Dispatch(new GuildsScreenDeeplinkTabEvent(DeepLinkTab.Leaderboard));
                break;
            case DeepLinkScreen.GuildPreview:
                await _navigation.NavigateToAsync(
                    NavigationRoute.ClubsPreview,
                    new ClubsNavigationRouteParameters
                    {
                        GuildId = GuildOf(parameters),
                        BackNavigationParams =
                            parameters.LxStayONCurrentScreen == true ? new(NavigationRoute.Inbox, Replace: true) : null,
                    }
                );
                break;
            case DeepLinkScreen.GuildsTrophies when _guilds.IsInGuild:
                await _navigation.NavigateToAsync(NavigationRoute.ClubsTrophySources);
                break;
        }
    }

    /// <summary>
    /// Other screens give null even if the link carries a club id.
    /// </summary>
    private static GuildId? GuildOf(DeepLinkParameters parameters) =>
        parameters.LxScreenEnum == DeepLinkScreen.GuildPreview ? new(parameters.LxGuildID) : null;

    /// <param name="route">The current one without it.</param>
    public bool IsCurrentRouteOnClubsTab(NavigationRoute route = NavigationRoute.None) =>
        GuildsUtils.IsOnClubsTab(route == NavigationRoute.None ? _navigation.CurrentRoute.Value?.RouteName : route);

    /// <summary>The player has gone to another tab of home, or of his club. Behind a page he is still there.</summary>
    /// <param name="tab">None for the whole club.</param>
    public Task WhenLeft(GuildsMainTab? tab) =>
        Task.WhenAny(
            _navigation.CurrentRoute.WhenValueIsAsync(static route =>
                route is { IsHomeTabNavigationRoute: true } && !GuildsUtils.IsOnClubsTab(route.RouteName)
            ),
            SelectedTab.WhenValueIsAsync(selected => tab is not null && selected != tab)
        );
}
