namespace Lexaloo.People;

/// <summary>Fetches what the player's own profile shows.</summary>
public sealed class MyProfileUIManager : InjectableBase
{
    private readonly UserManager _users;
    private readonly PlayerStatsManager _statistics;
    private readonly GamesManager _games;

    public MyProfileUIManager(UserManager users, PlayerStatsManager statistics, GamesManager games)
    {
        (_users, _statistics, _games) = (users, statistics, games);
        Init(users, statistics, games);
    }

    /// <summary>What there is to fetch has come, or won't.</summary>
    public event Action? OnProfileDataLoaded;

    public async Task LoadProfileDataAsync()
    {
        try
        {
            await Task.WhenAll(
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
