namespace Lexaloo.Clubs;

/// <summary>Says why to join a club, and what the first one brings.</summary>
public sealed class GuildDiscoverJoinCellViewModel : ViewModelBase
{
    public bool RewardAvailable => ModelRoot.GuildsUIManager.ShouldGrantJoinReward;

    public int CoinReward => ModelRoot.GuildsUIManager.JoinCoinReward;

    public void OnCellPress()
    {
        GuildsTaxonomy.TrackGuildsDiscoverBannerClicked(RewardAvailable);
        Object.Above<GuildsDiscoverViewModel>()?.NavigateToRecommendations();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (!IsInitialized)
            GuildsTaxonomy.TrackGuildsDiscoverBannerViewed(RewardAvailable);
        Events.Add<PackagesUpdatedEvent>(NotifyEverything);
        NotifyEverything();
    }
}
