/*
 * Buys packages for coins or for money, and products from the clubs' store, and enters what was
 * bought in the model. Purchases for coins run through Pay, which checks the purse, calls the
 * given function and returns a verdict; the answer itself is kept in a local variable outside that
 * function. Purchases for money go to _purchases instead and don't touch the coin check. Each way
 * has its own step that credits the goods, and it runs only after a successful answer.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Encryption;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// How packages are bought.
public sealed partial class EconomyManager
{
    /// <summary>Whether coins can be had for money.</summary>
    public bool IsReadyForIAP() =>
        Model.PackageMap.Values.Any(static package =>
            package.PackageProducts.Any(static line => line.ProductIdentifier == StoreCoinProductId)
        );

    /// <summary>Whether the player wants to pay is for the caller to find out.</summary>
    /// <param name="price">Without one it is what the package costs, and the small store opens where that is too much.</param>
    /// <param name="reason">Where he buys it, for statistics.</param>
    public async Task<Result<PurchasePackageResponse, PurchasePackageError>> PurchasePackage(
        PackageModel? package,
        Price? price = null,
        PurchasePackageMetadata? metadata = null,
        string? reason = null
    )
    {
        if (package is null)
        {
            Log<EconomyManager>.Error("PurchasePackage failed. Missing packageModel.");
            return Result<PurchasePackageResponse, PurchasePackageError>.Error(PurchasePackageError.Invalid);
        }
        // Has to come before Pay, which would measure the package by its price in coins.
        if (package.IsIap)
            return await PurchaseForMoney(package);
        // Filled in by the function below, since Pay returns just the verdict. It stays null when
        // Pay finds too few coins and never calls that function.
        ServiceClientResult<PurchasePackageResponse>? answer = null;
        var verdict = await Pay(price ?? new Price(package.CoinCost, package.PackageIdentifier), async () =>
        {
            answer = await _service.CreateCoinTransaction(
                new(package.PackageIdentifier, metadata?.TilesetId),
                Encode(package, metadata, reason)
            );
            // Credited inside the function given to Pay, so the model has the goods before Pay
            // returns.
            if (answer is { IsSuccessful: true, ResponseValue: { } bought })
                HandlePurchasePackageResponse(bought, package);
            return answer.Verdict;
        });
        // Success depends on the answer, not on the verdict. Among the errors the verdict goes
        // first: a package that is not found gives NoLongerSold only if the verdict is neither
        // Explained nor Open. With too few coins the caller gets OutOfCoins, and the player has
        // been shown more already.
        return answer is { IsSuccessful: true, ResponseValue: { } purchase }
            ? Result<PurchasePackageResponse, PurchasePackageError>.Success(purchase)
            : Result<PurchasePackageResponse, PurchasePackageError>.Error(
                verdict == Verdict.Explained ? PurchasePackageError.OutOfCoins
                    : verdict == Verdict.Open ? PurchasePackageError.PurchasePending
                    : answer?.Response?.HtmlStatus == HtmlStatus.NotFound ? PurchasePackageError.NoLongerSold
                    : PurchasePackageError.CoinTransactionError,
                innerError: answer?.ErrorInfo
            );
    }

    /// <summary>Buys something from the clubs' store.</summary>
    /// <returns>What the player got, if he did.</returns>
    public async Task<(Verdict Verdict, IReadOnlyList<PackageProductResponse>? Products)> PurchaseCoinProduct(
        PurchaseCoinProductRequest request,
        Price price
    )
    {
        PurchaseCoinProductResponse? bought = null;
        var verdict = await Pay(price, async () =>
        {
            var answer = await _service.PurchaseCoinProduct(request);
            if (answer.PeekSuccessful() && answer.ResponseValue is { } told)
                HandleBoughtProduct(bought = told);
            return answer.Verdict;
        });
        // Products is null when nothing was bought, and also when the answer named none.
        return (verdict, bought?.PackageProduct);
    }

    /// <summary>What the player did may have brought or cost something.</summary>
    public void OnEvent(JudgedLateEvent eventData)
    {
        // Asked for whatever the errand was; the packages are fetched again only after a
        // PackageWish.
        Begin(_inventory);
        _tiles.FetchUserData().DoNotAwait(Log<EconomyManager>.Instance);
        if (eventData.Errand.Kind == nameof(PackageWish))
            Begin(_packages);
    }

    /// <summary>The inventory says nothing of tile styles.</summary>
    private void AddTiles(IEnumerable<(string Product, int Count)> lines)
    {
        foreach (var (product, count) in lines)
            if (IsProductCustomTile(product))
                _tiles.ProcessClaimedOrGrantedTile(product, count);
    }

    private async Task<Result<PurchasePackageResponse, PurchasePackageError>> PurchaseForMoney(PackageModel package)
    {
        // Remembered because the payment can take long and the account may change meanwhile. Then
        // nothing is credited to the new player, but the caller still hears of success.
        var player = _player;
        var result = await _purchases.PurchasePackage(package);
        if (!result.IsSuccessful)
            return Result<PurchasePackageResponse, PurchasePackageError>.Error(result.ErrorInfo.Error);
        // A lazy query: the lines are read only when AddTiles or Add runs through them.
        var lines = package.PackageProducts.Select(static line => (line.ProductIdentifier, line.Quantity));
        if (player == _player)
        {
            // One or the other, so that nothing is counted twice: if HandleNews returns true only
            // the tile styles are still to be added, otherwise all lines of the package are.
            if (HandleNews(result.SuccessValue))
                AddTiles(lines);
            else
                Add(lines);
        }
        // An empty response, as there is none from the coin service. Don't read a balance or
        // products from it.
        return Result<PurchasePackageResponse, PurchasePackageError>.Success(new PurchasePackageResponse());
    }

    /// <summary>
    /// Packs the order for the back end. The metadata key is there even when its value is null,
    /// while reason is left out when empty.
    /// </summary>
    private string Encode(PackageModel package, PurchasePackageMetadata? metadata, string? reason)
    {
        var order = new Dictionary<string, object?>
        {
            ["metadata"] = metadata,
            ["package_identifier"] = package.PackageIdentifier,
            ["package_products"] = package.PackageProductsMetaData,
        };
        if (!string.IsNullOrEmpty(reason))
            order.Add("reason", reason);
        return CryptoUtils.EncryptPayload(order, _appInfo.GameType);
    }

    private void HandleBoughtProduct(PurchaseCoinProductResponse bought)
    {
        var lines = (bought.PackageProduct ?? []).Select(static line => (line.ProductIdentifier, line.Quantity));
        // The currency's balance is told as a total and set as such. It joins the lines with a
        // count of 0, so that Add hears of it without a second change: a told balance of 30 is
        // entered as 30.
        if (bought.CurrencyProductIdentifier is { } currency)
        {
            GetOrAddInventoryItem(currency).Uses = bought.CurrencyBalance;
            lines = lines.Append((currency, 0));
        }
        // Lines without an id are dropped here, which is what the ! relies on.
        Add(lines.Where(static line => line.ProductIdentifier is not null)!);
    }

    private void HandlePurchasePackageResponse(PurchasePackageResponse bought, PackageModel package)
    {
        // A told balance wins; without one the adjustment is added to the present balance, so 200
        // with an adjustment of -50 becomes 150. The sum is taken before the ?? is applied.
        UpdateCoinBalance(bought.CoinBalance ?? CoinBalance + bought.CoinAdjustment);
        var changed = bought.Purchased ?? [];
        foreach (var product in changed)
        {
            // Each entry counts as one, so an id that is listed twice is added twice.
            AddProduct(product, 1);
            // Only a profile frame marks the package as purchased; other goods leave the flag
            // alone.
            if (!IsProductCustomProfileFrame(product))
                continue;
            package.Purchased = true;
            GameEventBus.Instance.Dispatch(new ProfileFrameBoughtEvent(product));
        }
        // Not sent when just the coins have changed.
        if (changed.Count > 0)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent(changed));
        GameEventBus.Instance.Dispatch(new PackagesUpdatedEvent(Model.PackageMap.Values));
        Save();
    }
}
