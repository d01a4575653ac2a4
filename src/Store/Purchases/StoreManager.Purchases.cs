using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Store;

// How the player buys.
public sealed partial class StoreManager
{
    private const int EconomyFetchPackagesTimeoutSeconds = 5;
    private const string OfferOver = "OfferOverDialog";

    /// <summary>By package: whoever buys waits for them where he is.</summary>
    private readonly Dictionary<string, TaskCompletionSource> _arrivals = [];

    /// <summary>Asks before coins are spent, buys, and shows how it ended.</summary>
    /// <param name="context">Where he buys it, for statistics.</param>
    /// <param name="goToCoins">Leads him to where coins are sold.</param>
    public async Task<PurchaseOutcome> PurchasePackage(PackageModel package, string context, Action? goToCoins = null)
    {
        var id = package.PackageIdentifier;
        StoreTaxonomy.TrackStorePackageSelect(context, id);
        var price = new Price(package.CoinCost, context)
        {
            ShowMore = () => TellOfTooFewCoins(package, context, goToCoins),
        };
        if (!package.IsIap && !await _economy.CanPay(price))
            return PurchaseOutcome.OutOfCoins;
        if (!package.IsIap && !await ConfirmPurchaseWithCoins(package))
        {
            StoreTaxonomy.TrackStorePackageBuyCancelled(context, id);
            return PurchaseOutcome.Declined;
        }
        var result = await Buy(package, price);
        if (result.IsSuccessful)
        {
            Thank(NameStyles(package, result.SuccessValue.Purchased ?? []));
            return PurchaseOutcome.Completed;
        }
        var error = result.ErrorInfo.Error;
        if (
            package.IsSubscription
            && error is PurchasePackageError.AlreadyOwned or PurchasePackageError.VerificationDupeError
        )
        {
            _economy.FetchCurrentUserInventory().DoNotAwait(Log<StoreManager>.Instance);
            Thank(package);
            return PurchaseOutcome.AlreadyOwned;
        }
        if (result.Verdict == Verdict.Open)
        {
            ThankOnArrival(package).DoNotAwait(Log<StoreManager>.Instance);
            return PurchaseOutcome.OnItsWay;
        }
        if (error == PurchasePackageError.UserCancelled)
            return PurchaseOutcome.Declined;
        if (error == PurchasePackageError.OutOfCoins)
            return PurchaseOutcome.OutOfCoins;
        if (package.IsSubscription && error == PurchasePackageError.ServiceError)
            _dialogs.SpawnStandardDialog("StoreSubscriptionErrorDialog", () =>
                _navigation.NavigateTo(NavigationRoute.Games)
            );
        else
            ShowError(error);
        return PurchaseOutcome.Failed;
    }

    /// <summary>Buys without a question and without telling how it ended, unless it failed.</summary>
    /// <param name="delay">Until the loading page shows.</param>
    public async Task<Result<PurchasePackageResponse, PurchasePackageError>> PurchasePackageDirectly(
        PackageModel package,
        string context,
        TimeSpan delay = default
    )
    {
        var result = await Buy(package, new Price(package.CoinCost, context), delay);
        if (result.Verdict == Verdict.Open)
            ThankOnArrival(package).DoNotAwait(Log<StoreManager>.Instance);
        else if (
            !result.IsSuccessful
            && result.ErrorInfo.Error is not (PurchasePackageError.UserCancelled or PurchasePackageError.OutOfCoins)
        )
            ShowError(result.ErrorInfo.Error);
        return result;
    }

    public void OnEvent(InstantBuyEvent eventData)
    {
        if (FindSingle(eventData.ProductKey) is { } package)
            PurchasePackageDirectly(package, "iap_quick_hits", TimeSpan.FromSeconds(2.5))
                .DoNotAwait(Log<StoreManager>.Instance);
        else
            Log<StoreManager>.Error("Nobody sells a single {0}", eventData.ProductKey);
    }

    public void OnEvent(PurchaseArrivedEvent eventData) =>
        TakeArrival(package => package.MtxIdentifier == eventData.ProductId).DoNotAwait(Log<StoreManager>.Instance);

    public void OnEvent(PurchaseRefusedEvent eventData) =>
        _dialogs.SpawnLater(() => _dialogs.SpawnStandardDialog(OfferOver));

    public void OnEvent(JudgedLateEvent eventData)
    {
        if (eventData is { Verdict: Verdict.Taken, Errand: var errand } && errand.Read<CoinPurchase>() is { } purchase)
            TakeArrival(package => package.PackageIdentifier == purchase.Package && IsPackageInStore(package))
                .DoNotAwait(Log<StoreManager>.Instance);
    }

    /// <summary>To which styles pieces for any have gone only the back end knows.</summary>
    private PackageModel NameStyles(PackageModel package, IReadOnlyList<string> purchased) =>
        purchased.Any(EconomyManager.IsProductCustomTile)
            ? new PackageModel
            {
                PackageIdentifier = package.PackageIdentifier,
                PackageProducts =
                [
                    .. from one in purchased.CountBy(static id => id)
                    where one.Key != EconomyManager.ProductIdTilesetCompleted
                    select _economy.ToLine(one.Key, one.Value),
                ],
            }
            : package;

    private async Task TakeArrival(Func<PackageModel, bool> hasArrived)
    {
        // A purchase may arrive before the game knows what is sold. Who comes after the player has bought nothing.
        if (!await _economy.WhenPackagesKnown())
            return;
        if (_economy.PackageMap.Values.FirstOrDefault(hasArrived) is not { } package)
            return;
        GameEventBus.Instance.Dispatch(new PostPurchasePackageSuccess(package));
        if (_arrivals.Remove(package.PackageIdentifier, out var arrival))
            arrival.SetResult();
        else
            _dialogs.SpawnLater(() => _dialogs.SpawnDialogWithData<StorePurchaseSuccessDialogViewModel>(package));
    }

    /// <summary>Still in the same deed: he sees it at the store if he stays there, else among his games.</summary>
    private async Task ThankOnArrival(PackageModel package)
    {
        var told = _dialogs.SpawnStandardDialog("PurchaseOnItsWayDialog");
        var arrival = _arrivals[package.PackageIdentifier] = new();
        await arrival.Task;
        told?.Close();
        Thank(package);
    }

    private void Thank(PackageModel package) =>
        _dialogs
            .ShowUntilRead(() => _dialogs.SpawnDialogWithData<StorePurchaseSuccessDialogViewModel>(package))
            .DoNotAwait(Log<StoreManager>.Instance);

    private void TellOfTooFewCoins(PackageModel package, string context, Action? goToCoins)
    {
        StoreTaxonomy.TrackStoreOutOfCoins(context, package.PackageIdentifier);
        if (_economy.IsReadyForIAP())
            _dialogs.SpawnStandardDialog(
                "OutOfCoinsDialog",
                goToCoins,
                texts: [("coins", package.CoinCost - _economy.CoinBalance)]
            );
        else
            _dialogs.SpawnStandardDialog("InsufficientCoinsDialog");
    }

    private async Task<bool> ConfirmPurchaseWithCoins(PackageModel package)
    {
        var accepted = new TaskCompletionSource();
        var dialog = _dialogs.SpawnDialogWithData<PurchaseConfirmationDialogViewModel>(
            new StorePurchaseConfirmDialogModel(
                GetNameForPackage(package),
                GetDestination(package),
                package.CoinCost,
                () => accepted.TrySetResult()
            )
        );
        if (dialog is null)
            return false;
        await Task.WhenAny(accepted.Task, dialog.WhenClosed);
        return accepted.Task.IsCompleted;
    }

    private async Task<Result<PurchasePackageResponse, PurchasePackageError>> Buy(
        PackageModel package,
        Price price,
        TimeSpan delay = default
    )
    {
        var (id, context) = (package.PackageIdentifier, price.Context);
        StoreTaxonomy.TrackStorePackageBuy(context, id);
        var purchase = _economy.PurchasePackage(package, price);
        if (delay > TimeSpan.Zero)
            await Task.WhenAny(purchase, TaskUtil.Delay(delay));
        var result = await purchase.WrapWithLoadingPage(_dialogs);
        if (result.IsSuccessful)
        {
            StoreTaxonomy.TrackPurchaseSuccess(context, id);
            StoreTaxonomy.TrackCosmeticsObtained(package);
            GameEventBus.Instance.Dispatch(new PostPurchasePackageSuccess(package));
        }
        else
        {
            StoreTaxonomy.TrackPurchaseError(context, id, result.ErrorInfo.Error);
        }
        return result;
    }

    private PackageModel? FindSingle(string product) =>
        _economy
            .PackageMap.Values.Where(package =>
                HasPrice(package)
                && package.PackageProducts is [{ Quantity: 1 } line]
                && line.ProductIdentifier == product
            )
            .MinBy(static package => package.CoinCost);

    /// <summary>Nobody is asked to try again for what has ended while he made up his mind.</summary>
    private void ShowError(PurchasePackageError error) =>
        _dialogs.SpawnStandardDialog(
            error == PurchasePackageError.NoLongerSold ? OfferOver : "GenericStoreErrorMessageDialog",
            () => LeaveAfterError().DoNotAwait(Log<StoreManager>.Instance)
        );

    /// <summary>What the game believed to be for sale may be old.</summary>
    private async Task LeaveAfterError()
    {
        if (_dialogs.DialogStack.GetDialog<IKeptAfterError>() is not null)
            return;
        _navigation.NavigateTo(NavigationRoute.Games);
        using var wait = _dialogs.Waits.Begin();
        await Task.WhenAny(
            Task.WhenAll(_economy.FetchPackages(), _experiments.FetchPostAuthExperiments()),
            TaskUtil.Delay(TimeSpan.FromSeconds(EconomyFetchPackagesTimeoutSeconds))
        );
    }
}
