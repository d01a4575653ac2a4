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

    /// <summary>Whether the player can and wants to pay is for the caller to find out.</summary>
    /// <param name="reason">Where he buys it, for statistics.</param>
    public async Task<Result<PurchasePackageResponse, PurchasePackageError>> PurchasePackage(
        PackageModel? package,
        PurchasePackageMetadata? metadata = null,
        string? reason = null
    )
    {
        if (package is null)
        {
            Log<EconomyManager>.Error("PurchasePackage failed. Missing packageModel.");
            return Result<PurchasePackageResponse, PurchasePackageError>.Error(PurchasePackageError.Invalid);
        }
        if (package.IsIap)
            return await PurchaseForMoney(package);
        await AwaitFirstInventory();
        var answer = await Change(
            () =>
                _service.CreateCoinTransaction(
                    new(package.PackageIdentifier, metadata?.TilesetId),
                    Encode(package, metadata, reason)
                ),
            answer =>
            {
                if (answer is { IsSuccessful: true, ResponseValue: { } bought })
                    HandlePurchasePackageResponse(bought, package);
            }
        );
        // Another device may have spent the coins. Callers look at them once more before they say that it didn't work.
        if (answer.Verdict == Verdict.Refused)
            await FetchCurrentUserInventory();
        return answer is { IsSuccessful: true, ResponseValue: { } purchase }
            ? Result<PurchasePackageResponse, PurchasePackageError>.Success(purchase)
            : Result<PurchasePackageResponse, PurchasePackageError>.Error(
                answer.Verdict == Verdict.Open ? PurchasePackageError.PurchasePending
                    : answer.Response?.HtmlStatus == HtmlStatus.NotFound ? PurchasePackageError.NoLongerSold
                    : PurchasePackageError.CoinTransactionError,
                innerError: answer.ErrorInfo
            );
    }

    /// <summary>Buys something from the clubs' store.</summary>
    public Task<ServiceClientResult<PurchaseCoinProductResponse>> PurchaseCoinProduct(
        PurchaseCoinProductRequest request
    ) =>
        Change(
            () => _service.PurchaseCoinProduct(request),
            answer =>
            {
                if (!answer.PeekSuccessful() || answer.ResponseValue is not { } bought)
                    return;
                var lines = (bought.PackageProduct ?? []).Select(static line =>
                    (line.ProductIdentifier, line.Quantity)
                );
                if (bought.CurrencyProductIdentifier is { } currency)
                {
                    GetOrAddInventoryItem(currency).Uses = bought.CurrencyBalance;
                    lines = lines.Append((currency, 0));
                }
                Add(lines.Where(static line => line.ProductIdentifier is not null)!);
            }
        );

    /// <summary>What the player did may have brought or cost something.</summary>
    public void OnEvent(JudgedLateEvent eventData)
    {
        FetchCurrentUserInventory();
        _tiles.FetchUserData().DoNotAwait(Log<EconomyManager>.Instance);
        if (eventData.Errand.Kind == nameof(PackageWish))
            Begin(_packages);
    }

    /// <summary>The inventory says nothing of tile styles.</summary>
    private void AddTiles(IEnumerable<(string? Product, int Count)> lines)
    {
        foreach (var (product, count) in lines)
            if (product is not null && IsProductCustomTile(product))
                _tiles.ProcessClaimedOrGrantedTile(product, count);
    }

    private async Task<Result<PurchasePackageResponse, PurchasePackageError>> PurchaseForMoney(PackageModel package)
    {
        var player = _player;
        var result = await _purchases.PurchasePackage(package);
        if (!result.IsSuccessful)
            return Result<PurchasePackageResponse, PurchasePackageError>.Error(result.ErrorInfo.Error);
        if (player == _player)
        {
            HandleInventory(result.SuccessValue);
            AddTiles(package.PackageProducts.Select(static line => ((string?)line.ProductIdentifier, line.Quantity)));
        }
        return Result<PurchasePackageResponse, PurchasePackageError>.Success(new PurchasePackageResponse());
    }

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

    private void HandlePurchasePackageResponse(PurchasePackageResponse bought, PackageModel package)
    {
        UpdateCoinBalance(bought.CoinBalance ?? CoinBalance + bought.CoinAdjustment);
        var changed = bought.Purchased ?? [];
        foreach (var product in changed)
        {
            AddProduct(product, 1);
            if (!IsProductCustomProfileFrame(product))
                continue;
            package.Purchased = true;
            GameEventBus.Instance.Dispatch(new ProfileFrameBoughtEvent(product));
        }
        if (changed.Count > 0)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent(changed));
        GameEventBus.Instance.Dispatch(new PackagesUpdatedEvent(Model.PackageMap.Values));
        Save();
    }
}
