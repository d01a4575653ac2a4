namespace Lexaloo.People;

/// <summary>Fetches what the player's own profile shows, and follows links to its parts.</summary>
public sealed class MyProfileUIManager : InjectableBase, IDeepLinkHandler
{
    private readonly UserManager _users;
    private readonly PlayerStatsManager _statistics;
    private readonly GamesManager _games;
    private readonly NavigationManager _navigation;

    public MyProfileUIManager(
        UserManager users,
        PlayerStatsManager statistics,
        GamesManager games,
        NavigationManager navigation,
        DeepLinkManager links
    )
    {
        (_users, _statistics, _games, _navigation) = (users, statistics, games, navigation);
        links.RegisterDeepLinkHandler(DeepLinkHandler.MyProfileUIManager, this);
        Init(users, statistics, games, navigation);
    }

    /// <summary>What there is to fetch has come, or won't.</summary>
    public event Action? OnProfileDataLoaded;

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (parameters.LxEdit == true)
            _navigation.NavigateTo(NavigationRoute.EditProfile);
        else
            _navigation.NavigateTo(
                NavigationRoute.PlayerProfile,
                new ProfileNavigationRouteParameters
                {
                    ShowsThings =
                        parameters.LxScreenEnum == DeepLinkScreen.ProfileInventory
                        || parameters.LxTab == DeepLinkTab.Inventory,
                }
            );
        return Task.CompletedTask;
    }

    public async Task LoadProfileDataAsync()
    {
        try
        {
            await Task.WhenAll(
                _users.FetchSelf(),
                _statistics.FetchUserStats([_users.CurrentUserId]),
                _statistics.FetchUserRivalriesStats([.. _games.GetOpponents(static game => !game.IsHiddenByUser)])
            );
        }
        catch (Exception e)
        {
            Log<MyProfileUIManager>.Error(e, "The own profile shows what is known already");
        }
        OnProfileDataLoaded?.Invoke();
    }
}
