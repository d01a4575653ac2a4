using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Whoever is late in a season can have its next level for coins, one for each key that is missing. The package names the
/// level, so nobody pays for one that he has reached meanwhile.
/// </summary>
internal sealed class SeasonLevelSale : IBackendFeature
{
    public const string Product = "season_level";

    private const int Step = 10;

    public void Map(Routes routes)
    {
        routes.On<PackagesShown>(
            (call, shown) =>
            {
                if (FindNext(call) is var (level, missing))
                    shown.Packages.Add(Offer(call, level, missing));
            }
        );
        routes.On<ProductGiven>(
            (call, news) =>
            {
                if (news.Line.ProductIdentifier != Product)
                    return;
                news.IsKept = true;
                if (FindNext(call) is var (_, missing))
                    call.Feature<Seasons>().AddKeys(call, news.Player, missing);
            }
        );
    }

    /// <summary>In steps of ten, as other prices are.</summary>
    private static int PriceOf(int keys) => (keys + Step - 1) / Step * Step;

    private static ShippedPackage Offer(Call call, RewardsPassChallengeReward level, int missing) =>
        new(
            PackageGrant.Never,
            new PackageResponse
            {
                PackageIdentifier = $"{Product}_{Seasons.StartOf(call.Now).ToUnixTimeSeconds()}_{level.Level}",
                CoinCost = PriceOf(missing),
                PackageProducts =
                [
                    new PackageProductResponse
                    {
                        ProductIdentifier = Product,
                        ProductType = new(CoinProductType.Durable),
                        Quantity = 1,
                    },
                ],
            },
            []
        );

    /// <returns>The level and the keys that are missing; none for who is in time, or through.</returns>
    private static (RewardsPassChallengeReward Level, int Missing)? FindNext(Call call)
    {
        if (
            call.Feature<Seasons>().Current(call, call.Player) is not { LevelTarget: > 0 } season
            || season.LevelRewards!.Find(level => level.Level == season.Level + 1) is not { DayAvailable: { } day } next
        )
            return null;
        var begun = DateTimeOffset.FromUnixTimeSeconds(season.StartedAtTimestamp);
        return (call.Now - begun).TotalDays > day
            ? (next, season.LevelTarget!.Value - season.LevelProgress!.Value)
            : null;
    }
}
