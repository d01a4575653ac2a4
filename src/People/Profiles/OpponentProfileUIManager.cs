namespace Lexaloo.People;

/// <summary>Fetches what the profile of another player shows.</summary>
public sealed class OpponentProfileUIManager : InjectableBase
{
    private readonly UserManager _users;
    private readonly PlayerStatsManager _statistics;

    public OpponentProfileUIManager(UserManager users, PlayerStatsManager statistics)
    {
        (_users, _statistics) = (users, statistics);
        Init(users, statistics);
    }

    /// <summary>What there is to fetch of somebody has come, or won't.</summary>
    public event Action<HqxId>? OnProfileDataLoaded;

    public async Task LoadProfileDataAsync(UserModel opponent)
    {
        try
        {
            await Task.WhenAll(
                _statistics.FetchUserStats([_users.CurrentUserId, opponent.HqxId]),
                _statistics.FetchHeadToHeadStats(opponent.HqxId),
                _users.FetchUsersAndProfilesByVridsAsync([opponent.BriskoAccountId])
            );
        }
        catch (Exception e)
        {
            Log<OpponentProfileUIManager>.Error(e, "The profile of {0} shows what is known already", opponent.HqxId);
        }
        OnProfileDataLoaded?.Invoke(opponent.HqxId);
    }
}
