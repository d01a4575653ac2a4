using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Payments.IAP;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;
using static Brisko.Payments.IAP.PurchaseFailedEventArgs;

namespace Lexaloo.Game;

// One purchase, from the player's wish to the day when the store forgets it.
public sealed partial class IAPManager
{
    /// <summary>For the store, when the player buys in the first moments of the game.</summary>
    private static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(10);

    /// <summary>For the store's first word, once it has asked the player.</summary>
    private static readonly TimeSpan PurchaseRequestTimeout = TimeSpan.FromSeconds(30);

    /// <summary>For the back end to say that the player has what he paid for.</summary>
    private static readonly TimeSpan HubletAwaitTimeout = TimeSpan.FromSeconds(10);

    /// <summary>By the ids of their requests.</summary>
    private readonly Dictionary<string, PurchaseInProgress> _purchases = [];

    /// <summary>Bought since the login, and neither here nor refused. After the next one they can be bought anew.</summary>
    private readonly HashSet<string> _late = [];

    /// <summary>By transaction.</summary>
    private readonly Dictionary<string, TaskCompletionSource<CurrentUserInventoryResponse>> _grants = [];

    /// <returns>What the player has now.</returns>
    public async Task<Result<CurrentUserInventoryResponse, PurchasePackageError>> PurchasePackage(PackageModel package)
    {
        PrepareToSell();
        await Task.WhenAny(_whenReady, TaskUtil.Delay(StartTimeout));
        if (!IsReady)
        {
            Log<IAPManager>.Error("{0} can't be bought, the store isn't ready", package.PackageIdentifier);
            return Fail(PurchasePackageError.Unavailable);
        }
        if (!_purchaser.PurchasableItemsByProductId.TryGetValue(package.MtxIdentifier!, out var item))
        {
            Log<IAPManager>.Error("IAP purchasable item missing for {0}", package.MtxIdentifier);
            return Fail(PurchasePackageError.Unavailable);
        }
        // The store is asking the player already.
        if (_purchases.Values.Any(other => other.ProductId == item.ProductId))
            return Fail(PurchasePackageError.UserCancelled);
        if (_late.Contains(item.ProductId))
            return Fail(PurchasePackageError.PurchasePending);
        var player = _player;
        var request = new PurchaseRequest(item) { IsOffered = AreProductsKnown(package) };
        var purchase = new PurchaseInProgress(item.ProductId);
        _purchases.Add(request.RequestId, purchase);
        Model.PurchasesBegun.Add(item.ProductId);
        Save();
        try
        {
            return await Buy(request, purchase);
        }
        finally
        {
            _purchases.Remove(request.RequestId);
            // Who ends the game meanwhile hears of it later.
            if (player == _player && Model.PurchasesBegun.Remove(item.ProductId))
                Save();
        }
    }

    public void OnEvent(InventoryUpdatedHubletEvent eventData)
    {
        if (eventData.Inventory is { TransactionIdentifier: { } transaction } inventory)
            GrantOf(transaction).TrySetResult(inventory);
    }

    /// <summary>The back end may tell of it before anybody waits.</summary>
    private TaskCompletionSource<CurrentUserInventoryResponse> GrantOf(string transaction) =>
        _grants.TryGetValue(transaction, out var grant) ? grant : _grants[transaction] = new();

    private static Result<CurrentUserInventoryResponse, PurchasePackageError> Fail(PurchasePackageError error) =>
        Result<CurrentUserInventoryResponse, PurchasePackageError>.Error(error);

    private Task<bool> AreProductsKnown(PackageModel package) =>
        _service.ValidateProductsMatch(
            package.PackageIdentifier,
            package.MtxIdentifier,
            package.UsdCost,
            package.PackageProductsMetaData,
            _appInfo.AppId,
            _users.CurrentUserId
        );

    private async Task<Result<CurrentUserInventoryResponse, PurchasePackageError>> Buy(
        PurchaseRequest request,
        PurchaseInProgress purchase
    )
    {
        await _purchaser.Purchase(request);
        await Task.WhenAny(purchase.End.Task, _patience.WhenOver, TaskUtil.Delay(PurchaseRequestTimeout));
        switch (purchase.End.Task.IsCompleted ? await purchase.End.Task : null)
        {
            // The player has agreed, and nobody has refused: the store goes on asking, and tells of it in the end.
            case null:
            case PurchasePendingEventArgs:
                Await(purchase.ProductId);
                return Fail(PurchasePackageError.PurchasePending);
            case PurchaseCompleteEventArgs completed:
                var end = Finish(completed);
                await Task.WhenAny(end, _patience.WhenOver);
                if (end.IsCompleted && await end is { } inventory)
                    return Result<CurrentUserInventoryResponse, PurchasePackageError>.Success(inventory);
                Await(purchase.ProductId);
                if (!end.IsCompleted)
                    TellOfLate(completed, end).DoNotAwait(Log<IAPManager>.Instance);
                return Fail(PurchasePackageError.Unfulfilled);
            case PurchaseCanceledEventArgs:
                return Fail(PurchasePackageError.UserCancelled);
            case PurchaseFailedEventArgs when !await request.IsOffered:
                return Fail(PurchasePackageError.Unavailable);
            // The store has sold it before, and the player doesn't have it yet.
            case PurchaseFailedEventArgs
                when Model.PurchasesOnTheirWay.Contains(purchase.ProductId)
                    || _remote.Model.OnTheirWay.Contains(purchase.ProductId):
                return Fail(PurchasePackageError.PurchasePending);
            case PurchaseFailedEventArgs { Error: ErrorType.PrePurchaseAuthFailed or ErrorType.ItemUnavailable }:
                return Fail(PurchasePackageError.NoLongerSold);
            case var failed:
                Log<IAPManager>.Warn("The purchase {0} failed: {1}", request.RequestId, failed);
                return Fail(PurchasePackageError.Unknown);
        }
    }

    private void Await(string productId)
    {
        _late.Add(productId);
        Model.PurchasesOnTheirWay.Add(productId);
        _remote.Model.OnTheirWay.Add(productId);
        Save();
    }

    /// <summary>The store tells of what isn't finished, which hurries its receipts to the back end.</summary>
    private void HandleConnection(object? sender, EventArgs? e)
    {
        if (_isOnline.Value && Model.PurchasesOnTheirWay.Count > 0)
            _purchaser.RestorePurchases();
    }

    private void HandleEnd(object? sender, PurchaseEventArgs e)
    {
        if (e.PurchaseRequestInfo is not { } request)
            return;
        if (_purchases.TryGetValue(request.RequestId, out var purchase))
            purchase.End.TrySetResult(e);
        else if (e is PurchaseFailedEventArgs { Error: ErrorType.ItemUnavailable })
            HandleLateRefusal(e.ProductId).DoNotAwait(Log<IAPManager>.Instance);
        else if (e is PurchaseFailedEventArgs or PurchaseCanceledEventArgs)
            _late.Remove(e.ProductId);
    }

    /// <summary>The offer has ended before the store heard that the player agreed.</summary>
    private async Task HandleLateRefusal(string productId)
    {
        if (await EndWait(productId))
            GameEventBus.Instance.Dispatch(new PurchaseRefusedEvent(productId));
    }

    private void HandleCompleted(object? sender, PurchaseCompleteEventArgs e)
    {
        if (e.PurchaseRequestInfo is { } request && _purchases.TryGetValue(request.RequestId, out var purchase))
            purchase.End.TrySetResult(e);
        else
            TellOfLate(e, Finish(e)).DoNotAwait(Log<IAPManager>.Instance);
    }

    /// <summary>Nobody waits for this one any more: it was left from last time, or came late.</summary>
    private async Task TellOfLate(PurchaseCompleteEventArgs completed, Task<CurrentUserInventoryResponse?> end)
    {
        if (await end is not { } inventory)
        {
            Log<IAPManager>.Error("Nobody confirms the purchase {0}", completed);
            return;
        }
        GameEventBus.Instance.Dispatch(new InventoryUpdatedHubletEvent(inventory));
        if (await EndWait(completed.ProductId))
            GameEventBus.Instance.Dispatch(new PurchaseArrivedEvent(completed.ProductId));
    }

    /// <returns>Whether the player expected it.</returns>
    private async Task<bool> EndWait(string productId)
    {
        _late.Remove(productId);
        var isAwaited = Model.PurchasesOnTheirWay.Remove(productId) | Model.PurchasesBegun.Remove(productId);
        // Whoever has logged out since is known by this alone.
        if (!isAwaited)
            await _remote.WhenFirstFetchComplete;
        if (!(_remote.Model.OnTheirWay.Remove(productId) | isAwaited))
            return false;
        Save();
        return true;
    }

    /// <summary>Lets the store forget the purchase if the player has what he paid for. Else the store tells of it again.</summary>
    private async Task<CurrentUserInventoryResponse?> Finish(PurchaseCompleteEventArgs completed)
    {
        var inventory = await Confirm(completed.TransactionId);
        if (inventory is not null)
            _purchaser.FinishTransaction(completed.TransactionId).DoNotAwait(Log<IAPManager>.Instance);
        return inventory;
    }

    private async Task<CurrentUserInventoryResponse?> Confirm(string transaction)
    {
        var told = GrantOf(transaction).Task;
        try
        {
            // The back end tells it by itself, too, mostly in the moment of its answer.
            if (!told.IsCompleted)
            {
                var asked = Ask();
                await Task.WhenAny((Task)told, asked);
                if (!told.IsCompleted && await asked is { } granted)
                    return granted;
            }
            await Task.WhenAny(told, TaskUtil.Delay(HubletAwaitTimeout));
            return told.IsCompleted ? await told : await Ask();
        }
        finally
        {
            _grants.Remove(transaction);
        }

        async Task<CurrentUserInventoryResponse?> Ask()
        {
            var answer = await _service.ConfirmTransactionFulfillment(transaction);
            return answer.IsSuccessful ? answer.ResponseValue : null;
        }
    }

    private sealed record PurchaseInProgress(string ProductId)
    {
        /// <summary>What the store says of it first.</summary>
        public TaskCompletionSource<PurchaseEventArgs> End { get; } = new();
    }
}
