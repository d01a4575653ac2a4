using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// How things are used up. A use waits in the model until the back end has answered it, and not in the outbox: the count that
// the player sees comes from both, and two uses of the same thing are two.
public sealed partial class EconomyManager
{
    private readonly HashSet<string> _inProgressInventoryUseRequests = [];

    public bool HasSomethingToSend => Model.PendingInventoryUseRequests.Count > 0;

    public Task SendNow() => _uses.Begin();

    /// <returns>Whether the player had one.</returns>
    public bool LocallyDecrementInventoryItem(string productIdentifier, bool dispatchInventoryUpdatedEvent)
    {
        var item = GetInventoryModel(productIdentifier);
        if (item is { Uses: < 1 })
        {
            EconomyTaxonomy.TrackSpendFailed(productIdentifier, item.Uses, status: null);
            return false;
        }
        if (item is not null)
        {
            item.Uses--;
            Save();
        }
        if (dispatchInventoryUpdatedEvent)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([productIdentifier]));
        return item is not null;
    }

    /// <summary>Uses one without waiting for the back end. If it refuses, the player has it back.</summary>
    /// <param name="queueIfNoNetwork">Whether the use may be told later.</param>
    /// <param name="key">For what another device may ask for as well. The back end takes one for the same key.</param>
    /// <returns>Whether it counts.</returns>
    public async Task<bool> UseInventoryItem(
        bool queueIfNoNetwork,
        bool locallyDecrement,
        UseInventoryItemParams use,
        string? key = null
    )
    {
        await WhenInitialized;
        if (!_isOnline.Value && !queueIfNoNetwork)
            return false;
        var product = use.ProductIdentifier!;
        if (locallyDecrement && !LocallyDecrementInventoryItem(product, dispatchInventoryUpdatedEvent: false))
            return false;
        Model.PendingInventoryUseRequests.Add(new PendingInventoryUse(key ?? NewKey(use), use, locallyDecrement));
        await SaveNow();
        GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([product]));
        Begin(_uses);
        return true;
    }

    /// <summary>Uses one, and the player has one less when the back end agrees.</summary>
    public Task<ServiceClientResult<UseInventoryItemResponse>> UseInventoryItem(
        bool locallyDecrement,
        UseInventoryItemParams use
    ) => SendInventoryUseRequest(use, NewKey(use), () =>
        {
            if (locallyDecrement)
                LocallyDecrementInventoryItem(use.ProductIdentifier!, dispatchInventoryUpdatedEvent: true);
        });

    private static string GetInventoryUseRequestKey(UseInventoryItemParams use) =>
        use.GameId < 1
            ? use.ProductIdentifier!
            : string.Create(CultureInfo.InvariantCulture, $"{use.ProductIdentifier}:{use.GameId}");

    /// <summary>
    /// What belongs to a move is the same use when the move is sent again, also after a restart, or is asked for on another
    /// device. Ice may lie elsewhere there.
    /// </summary>
    private static string NewKey(UseInventoryItemParams use) =>
        use is { GameId: > 0, Data: { TileFreezeInfo: null } step }
            ? string.Create(
                CultureInfo.InvariantCulture,
                $"use_{use.ProductIdentifier}_{use.GameId}_{step.MoveIndex}_{step.PartialMoveIndex}"
            )
            : Guid.NewGuid().ToString("N");

    private int CountUnsentUses(string product) =>
        Model.PendingInventoryUseRequests.Count(one => one.IsTaken && one.Use.ProductIdentifier == product);

    /// <returns>Whether none is left.</returns>
    private async Task<bool> SendPendingUses()
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        if (!_isOnline.Value)
            return !HasSomethingToSend;
        await Task.WhenAll(Model.PendingInventoryUseRequests.ToArray().Select(SendPendingUse));
        return !HasSomethingToSend;
    }

    private Task SendPendingUse(PendingInventoryUse pending) =>
        SendInventoryUseRequest(
            pending.Use,
            pending.Key,
            () => Model.PendingInventoryUseRequests.Remove(pending),
            () =>
            {
                Model.PendingInventoryUseRequests.Remove(pending);
                if (pending.IsTaken)
                    GetOrAddInventoryItem(pending.Use.ProductIdentifier!).Uses++;
                GameEventBus.Instance.Dispatch(new InventoryUseRefusedEvent(pending.Use));
                GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent([pending.Use.ProductIdentifier!]));
            }
        );

    private async Task<ServiceClientResult<UseInventoryItemResponse>> SendInventoryUseRequest(
        UseInventoryItemParams use,
        string key,
        Action accepted,
        Action? refused = null
    )
    {
        await WhenInitialized;
        var what = GetInventoryUseRequestKey(use);
        if (!_inProgressInventoryUseRequests.Add(what))
        {
            if (use.Data is { } step)
                CrashReporter.LeaveBreadcrumb(
                    "Inventory Use Partial Move Data",
                    new Dictionary<string, object?>
                    {
                        ["tile_ids"] = step.TileIds ?? "",
                        ["new_tile_ids"] = step.NewTileIds ?? "",
                        ["move_index"] = step.MoveIndex,
                        ["partial_move_index"] = step.PartialMoveIndex,
                        ["board_checksum"] = step.BoardChecksum,
                    }
                );
            Log<EconomyManager>.Error("An inventory use for ({0}) is already in progress", what);
        }
        return await Change(
            () => _service.UseInventoryItem(use, key),
            answer =>
            {
                _inProgressInventoryUseRequests.Remove(what);
                if (answer.IsSuccessful)
                {
                    accepted();
                    Save();
                    GameEventBus.Instance.Dispatch(new InventoryItemUsedEvent(use, answer.ResponseValue));
                    return;
                }
                Log<EconomyManager>.Error("Error while SendInventoryUseRequest Error: {0}", answer.ErrorInfo);
                EconomyTaxonomy.TrackSpendFailed(
                    use.ProductIdentifier!,
                    GetRemainingUses(use.ProductIdentifier),
                    answer.Response?.Status
                );
                if (refused is null || !answer.IsRefused)
                    return;
                refused();
                Save();
            }
        );
    }
}
