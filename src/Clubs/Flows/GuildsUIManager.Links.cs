using Brisko.Core.Util;

namespace Lexaloo.Clubs;

// Where links lead.
public sealed partial class GuildsUIManager : IDeepLinkHandler
{
    public Task WhenKnown(DeepLinkParameters parameters) =>
        _guilds.IsGuildsEnabled ? _guilds.WhenFetched() : Task.CompletedTask;

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_guilds.IsGuildsEnabled);

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxScreenEnum == DeepLinkScreen.Guilds && parameters.LxAutoJoin == true)
        {
            if (!_guilds.IsInGuild)
                await FetchFirstRecommendations();
            await TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        }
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
                    new ClubsNavigationRouteParameters { GuildId = new GuildId(parameters.LxGuildID) }
                );
                break;
            case DeepLinkScreen.GuildsTrophies when _guilds.IsInGuild:
                await _navigation.NavigateToAsync(NavigationRoute.ClubsTrophySources);
                break;
        }
    }

    /// <param name="route">The current one without it.</param>
    public bool IsCurrentRouteOnClubsTab(NavigationRoute route = NavigationRoute.None) =>
        GuildsUtils.IsOnClubsTab(route == NavigationRoute.None ? _navigation.CurrentRoute.Value?.RouteName : route);
}
