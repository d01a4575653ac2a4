/*
 * Splits the rewards of a place into a coin amount and a mystery box icon. The place comes in as a
 * GuildsLeaguePrize, and the properties look its rewards up again at each read.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>What a place wins: coins of the clubs, and a surprise for the best.</summary>
public sealed class GuildsLeagueTierRewardsContentViewModel : ViewModelBase
{
    /// <summary>
    /// Null until InitializeInternal has run; till then Rank gives 1, and rewards are asked for
    /// with a null tier.
    /// </summary>
    private GuildsLeaguePrize? _prize;

    /// <summary>From 1.</summary>
    public int Rank => (_prize?.Rank ?? 0) + 1;

    public long CoinReward => Rewards.GetValueOrDefault(EconomyManager.GuildsCoin)?.Quantity ?? 0;

    public IAssetRef<object>? MysteryBoxIcon =>
        Rewards.Values.FirstOrDefault(static reward => reward.RollDefinition is not null) is { } box
            ? ModelRoot.MysteryBoxManager.GetIconAsset(box.Thumbnail)
            : null;

    /// <summary>
    /// Follows the icon, not the reward, so a box whose icon came back null would not count.
    /// </summary>
    public bool HasMysteryBoxReward => MysteryBoxIcon is not null;

    private IReadOnlyDictionary<string, GuildLeaderboardRewardTierRankData> Rewards =>
        ModelRoot.GuildsLeaderboardManager.GetRewards(_prize?.Tier, _prize?.Rank ?? 0);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _prize = (GuildsLeaguePrize)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
