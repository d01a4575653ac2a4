using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Decides what is in a box at the moment when a player gets it.</summary>
internal sealed class Boxes : IBackendFeature
{
    public void Map(Routes routes) =>
        routes.On<ProductGiven>(
            static (call, given) =>
            {
                if (given.Line.ProductType == CoinProductType.Exvo)
                    given.Instead = [.. Open(call, given.Player, given.Line)];
            }
        );

    private static IEnumerable<PackageProductResponse> Open(Call call, HqxId player, PackageProductResponse line)
    {
        var rolls = call.Feature<Packages>().Find(call, line.ProductIdentifier!)!.Rolls;
        for (var i = 0; i < line.Quantity; i++)
            foreach (var found in Roll(call, player, [.. rolls]))
                yield return found;
    }

    /// <summary>Rolls anew when the player can't have what came out, unless nothing else is left.</summary>
    private static List<PackageProductResponse> Roll(Call call, HqxId player, List<RollItem> left)
    {
        while (true)
        {
            var drawn = Draw(call.Chance, left);
            left.Remove(drawn);
            var package = call.Feature<Packages>().Find(call, drawn.PackageIdentifier)!.Package;
            if (left.Count == 0 || !package.PackageProducts!.Any(line => IsRefused(call, player, line)))
                return [.. package.PackageProducts!.Select(line => Multiply(line, drawn.Quantity))];
        }
    }

    private static RollItem Draw(Random chance, List<RollItem> rolls)
    {
        var rest = chance.Next(rolls.Sum(static roll => roll.Probability));
        return rolls.First(roll => (rest -= roll.Probability) < 0);
    }

    private static bool IsRefused(Call call, HqxId player, PackageProductResponse line)
    {
        var offered = new ProductOffered(player, line);
        call.Tell(offered);
        return offered.IsRefused;
    }

    private static PackageProductResponse Multiply(PackageProductResponse line, int times) =>
        new()
        {
            ProductIdentifier = line.ProductIdentifier,
            ProductType = line.ProductType,
            ProductName = line.ProductName,
            Quantity = line.Quantity * times,
        };
}
