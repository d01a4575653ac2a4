using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Whoever is late in a season can have its next level for coins, so many for each key that is missing. The package names the
/// level, so nobody pays for one that he has reached meanwhile.
/// </summary>
internal sealed class SeasonLevelSale : IBackendFeature
{
    public const string Product = "season_level";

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

    private static int PriceOf(Call call, int keys)
    {
        var price = (int)Math.Ceiling(keys * Read("coins_per_point"));
        var step = (int)Read("round_cost_to");
        return Math.Clamp((price + step - 1) / step * step, (int)Read("min_cost"), (int)Read("max_cost"));

        double Read(string variable) =>
            double.Parse(
                call.Options.Content.Experiments["lxo3_season_pass"].Variables[$"level_unlock_{variable}"],
                CultureInfo.InvariantCulture
            );
    }

    private static ShippedPackage Offer(Call call, RewardsPassChallengeReward level, int missing) =>
        new(
            PackageGrant.Never,
            new PackageResponse
            {
                PackageIdentifier = $"{Product}_{Seasons.StartOf(call.Now).ToUnixTimeSeconds()}_{level.Level}",
                CoinCost = PriceOf(call, missing),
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
