namespace Lexaloo.Clubs;

/// <summary>What waits in the first club of somebody who has played the puzzle without one.</summary>
public sealed class GuildsDailyPuzzleJoinGiftViewModel : ViewModelBase
{
    public int Trophies => ModelRoot.GuildsDailyPuzzleManager.JoinTrophies;

    public int ClubCoins => ModelRoot.GuildsDailyPuzzleManager.JoinClubCoins;

    public int Coins => ModelRoot.GuildsUIManager.ShouldGrantJoinReward ? ModelRoot.GuildsUIManager.JoinCoinReward : 0;

    public bool HasCoins => Coins > 0;

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<PackagesUpdatedEvent>(NotifyEverything);
        NotifyEverything();
    }
}
