using System.Globalization;
using Brisko.Core.QLogger;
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
                if (FindNext(call) is var (level, missing) && PriceOf(call, missing) is { } price)
                    shown.Packages.Add(Offer(call, level, price));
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

    /// <returns>None when the rows say no price that can be had.</returns>
    private static int? PriceOf(Call call, int keys)
    {
        var (step, least, most) = ((int)Read("round_cost_to"), (int)Read("min_cost"), (int)Read("max_cost"));
        if (step < 1 || least < 1 || most < least)
        {
            Log<SeasonLevelSale>.Warn(
                "No level is for sale, as none can cost from {0} to {1} coins in steps of {2}.",
                least,
                most,
                step
            );
            return null;
        }
        var price = (int)Math.Ceiling(keys * Read("coins_per_point"));
        return Math.Clamp((price + step - 1) / step * step, least, most);

        double Read(string variable) =>
            double.TryParse(
                call.Options.Content.VariableOf("lxo3_season_pass", $"level_unlock_{variable}"),
                CultureInfo.InvariantCulture,
                out var number
            )
                ? number
                : 0;
    }

    private static ShippedPackage Offer(Call call, RewardsPassChallengeReward level, int price) =>
        new(
            PackageGrant.Never,
            new PackageResponse
            {
                PackageIdentifier = $"{Product}_{Seasons.StartOf(call.Now).ToUnixTimeSeconds()}_{level.Level}",
                CoinCost = price,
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
