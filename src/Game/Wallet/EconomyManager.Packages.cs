/*
 * Keeps the packages and coin products in Model in step with the back end and tells the game of
 * changes by events. TryFetchPackages starts from the newest package known and hands the answer to
 * HandlePackages, which drops what is not on the active list, merges the news in, sets who has had
 * what, saves and only then dispatches. GetOrAddPackage makes sure that a package already in the
 * model is changed in place and not replaced. TryFetchCoinProducts does the like for products
 * alone. Both attempts return false when a request failed.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What there is to have.
public sealed partial class EconomyManager
{
    private static readonly string[] CoinProductTypes = ["sticker", "avatar", "exvo"];

    /// <summary>Ends with the first attempt.</summary>
    public Task FetchPackages() => _packages.Begin();

    private async Task<bool> TryFetchPackages()
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        await _config.UpdatedFromServer.WhenValueIsTrueAsync();
        // The request starts from the newest UpdatedAt in the model. DefaultIfEmpty gives Max one
        // default value when there are no packages yet; over an empty sequence of a non-nullable
        // type Max would throw.
        var since = Model.PackageMap.Values.Select(static package => package.UpdatedAt).DefaultIfEmpty().Max();
        var answer = await _service.FetchPackages(since);
        if (!answer.IsSuccessful)
        {
            Log<EconomyManager>.Error("Error received while fetching packages {0}", answer.ErrorInfo);
            return false;
        }
        // Nothing comes when they were fetched a moment ago.
        return answer.ResponseValue is not { } packages || await HandlePackages(packages);
    }

    /// <returns>Whether it is known, too, which of them are sold and which the player has had.</returns>
    private async Task<bool> HandlePackages(IEnumerable<PackageResponse> packages)
    {
        // Started but not awaited, so that it runs beside the next request.
        var activeAnswer = _service.FetchActivePackageIdentifiers();
        // Has to be read before the purchases are asked for, or a change during that request would
        // go unnoticed.
        var changes = _inventory.Changes;
        var purchased = await _service.FetchPackagePurchasedInfo();
        var active = await activeAnswer;
        // The answer may be lost, or not know yet what the player has been given meanwhile.
        var isIncomplete = !purchased.IsSuccessful || _inventory.HasChangedSince(changes);
        // Picked before the flags are overwritten below. After a complete answer the list is
        // empty, so a flag can go back to false; after a lost one, whatever was Purchased is
        // marked so again.
        PackageModel[] had = [.. Model.PackageMap.Values.Where(package => isIncomplete && package.Purchased)];
        if (!active.IsSuccessful)
            Log<EconomyManager>.Error("Error while CullInactivePackages {0}", active.ErrorInfo);
        else if (active.ResponseValue?.ActiveIdentifiers is { Count: > 0 } identifiers)
            foreach (var id in Model.PackageMap.Keys.Except(identifiers).ToArray())
                Model.PackageMap.Remove(id);
        // Comes after the cull, so a package in this answer is in the model afterwards even if the
        // active list lacks it.
        PackageModel[] updated = [.. packages.Select(UpdatePackage)];
        if (!purchased.IsSuccessful)
            Log<EconomyManager>.Error("Error while SyncPackagePurchaseState {0}", purchased.ErrorInfo);
        // An id with an empty time is set to not purchased, and an id that isn't listed keeps its
        // flag. An unknown id gets a new package with nothing but its identifier.
        foreach (var (id, time) in purchased.ResponseValue ?? [])
            GetOrAddPackage(id).Purchased = !string.IsNullOrEmpty(time);
        foreach (var package in had)
            package.Purchased = true;
        // Nobody is promised what he may have had.
        HasFetchedPackages.Value |= purchased.IsSuccessful;
        Save();
        _purchases
            .ValidateStorePackages([.. Model.PackageMap.Values.Where(static package => package.IsIap)])
            .DoNotAwait(Log<EconomyManager>.Instance);
        GameEventBus.Instance.Dispatch(new PackagesUpdatedEvent(updated));
        GameEventBus.Instance.Dispatch(new CoinProductsUpdatedEvent(Model.ProductMap.Values));
        // What did arrive has been applied and saved by now, even when this is false.
        return active.IsSuccessful && purchased.IsSuccessful;
    }

    private PackageModel GetOrAddPackage(string id)
    {
        if (!Model.PackageMap.TryGetValue(id, out var package))
            Model.PackageMap.Add(id, package = new PackageModel { PackageIdentifier = id });
        return package;
    }

    private PackageModel UpdatePackage(PackageResponse told)
    {
        var package = GetOrAddPackage(told.PackageIdentifier ?? "");
        package.Update(told);
        // Set after Update, so that nothing it does can replace these tabs.
        if (package.PackageIdentifier is NoAdsBundlePackageId or PowerUpBundlePackageId)
            (package.StoreTab, package.StoreSubTab) = ("tab_2", "tab_2_tab_sub_0");
        package.PackageProducts =
        [
            .. from line in told.PackageProducts ?? []
            where line.ProductIdentifier is not (null or StoreHider)
            select ToLine(line),
        ];
        return package;
    }

    /// <summary>For what was bought elsewhere.</summary>
    public PackageProductInstanceModel ToLine(string productId, int quantity) =>
        new(productId, quantity) { Product = GetOrAddCoinProduct(productId) };

    /// <summary>
    /// Needs a line with an identifier; UpdatePackage has filtered out those without one.
    /// </summary>
    private PackageProductInstanceModel ToLine(PackageProductResponse told)
    {
        var line = ToLine(told.ProductIdentifier!, told.Quantity);
        line.Product.Update(told);
        return line;
    }

    private async Task<bool> TryFetchCoinProducts()
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        var answer = await _service.FetchProtoCoinProducts(CoinProductTypes);
        if (!answer.IsSuccessful)
        {
            Log<EconomyManager>.Error("Error while FetchProtoCoinProducts {0}", answer.ErrorInfo);
            return false;
        }
        // Success without content: nothing is dispatched, and HasFetchedCoinProducts stays as it
        // was.
        if (answer.ResponseValue is not { } told)
            return true;
        var updated = new List<CoinProductModel>();
        foreach (var item in told.CoinProducts)
        {
            var product = GetOrAddCoinProduct(item.ProductIdentifier);
            product.Update(item);
            updated.Add(product);
        }
        HasFetchedCoinProducts.Value = true;
        Save();
        GameEventBus.Instance.Dispatch(new CoinProductsUpdatedEvent(updated));
        return true;
    }
}
