/*
 * Turns lists of products from several sources into a MysteryBoxRewardsData, with a normal or
 * special reward for each product. The public overloads only reduce their input to pairs of
 * product and count. Sort then picks the kind of reward and Add merges repeated products. Nothing
 * is granted or stored here, and each call returns a new object.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Sorts what a player got by how it is shown.</summary>
public sealed class RewardsManager : InjectableBase
{
    private readonly EconomyManager _economy;
    private readonly PowerupManager _powerups;

    public RewardsManager(EconomyManager economy, PowerupManager powerups)
    {
        (_economy, _powerups) = (economy, powerups);
        Init(economy, powerups);
    }

    public MysteryBoxRewardsData GenerateMysteryBoxRewardsData(IEnumerable<PackageProductResponse> products) =>
        Sort(products.Select(static line => (line.ProductIdentifier, line.Quantity)));

    public MysteryBoxRewardsData GenerateMysteryBoxRewardsData(IEnumerable<LeaderboardPackageProduct> products) =>
        Sort(products.Select(static line => (line.ProductIdentifier, line.Quantity)));

    public MysteryBoxRewardsData GenerateMysteryBoxRewardsData(IEnumerable<PackageProductInstanceModel> products) =>
        Sort(products.Select(static line => ((string?)line.ProductIdentifier, line.Quantity)));

    public MysteryBoxRewardsData GenerateMysteryBoxRewardsData(IReadOnlyCollection<ClaimableItemResponse> claimed)
    {
        // One claim can hold several products, so they are flattened before they are sorted.
        var data = Sort(
            claimed.SelectMany(EconomyManager.ProductsOf).Select(static line => ((string?)line.Product, line.Count))
        );
        // Claims are kept even if none of their products is shown, so IsEmpty can be true while
        // ClaimableItems has entries.
        data.ClaimableItems.AddRange(claimed);
        return data;
    }

    /// <summary>
    /// The first test that fits decides, so a timed powerup stays special even if IsNormal would
    /// accept it too. Lines without a product or with a count below 1 are skipped. A product that
    /// fits nothing is left out with a warning, except ProductIdTilesetCompleted, which is left out
    /// silently.
    /// </summary>
    private MysteryBoxRewardsData Sort(IEnumerable<(string? Product, int Count)> products)
    {
        var data = new MysteryBoxRewardsData();
        foreach (var (id, count) in products)
            if (string.IsNullOrEmpty(id) || count < 1)
                continue;
            else if (EconomyManager.IsProductTimedPowerup(id))
                Add(data.SpecialRewards, id, count, static id => new MysteryBoxTimedPowerupReward(id));
            else if (EconomyManager.IsProductCustomTile(id))
                Add(data.SpecialRewards, id, count, static id => new MysteryBoxTileReward(id));
            else if (IsNormal(id))
                Add(data.NormalRewards, id, count, static id => new MysteryBoxNormalReward(id));
            else if (id != EconomyManager.ProductIdTilesetCompleted)
                Log<RewardsManager>.Warn("{0} isn't shown among rewards", id);
        return data;
    }

    private static void Add<T>(List<T> rewards, string id, int count, Func<string, T> make)
        where T : MysteryBoxNormalReward
    {
        // Counts of 2 and 3 for the same product give one reward of 5, at the place of the first.
        var reward = rewards.Find(one => one.ProductIdentifier == id);
        if (reward is null)
            rewards.Add(reward = make(id));
        // Added as long, so that a sum beyond int.MaxValue stays at that limit and doesn't turn
        // negative.
        reward.GrantedCount = (int)Math.Min((long)reward.GrantedCount + count, int.MaxValue);
    }

    /// <summary>
    /// A product of a new kind must be let in here or get a branch in Sort, or players won't see it
    /// among their rewards.
    /// </summary>
    private bool IsNormal(string id) =>
        _economy.IsProductCoinType(id)
        || _powerups.GetPowerupTypeFromProductId(id) is not null
        || EconomyManager.IsPowerUpProduct(id)
        || EconomyManager.IsProductDailyPuzzlePowerup(id)
        || EconomyManager.IsProductCollectionCoin(id)
        || EconomyManager.IsProductCustomProfileFrame(id)
        || id
            is EconomyManager.SoloSeriesEnergyProductId
                or EconomyManager.QuickPlayEventsEnergyProductId
                or EconomyManager.GuildsCoin
                or EconomyManager.GuildsTrophy
        || _economy.IsProductOfType(id, CoinProductType.Sticker)
        || _economy.IsProductOfType(id, CoinProductType.Badge)
        || _economy.IsProductOfType(id, CoinProductType.PersonalDoober);
}
