using Brisko.Plenk.Services.Common;

namespace Lexaloo.Goals;

/// <summary>Something of a collection, and what the player can do with it now.</summary>
public sealed class CollectionItemDialogViewModel : CollectionItemDialogViewModelBase
{
    private CollectionItemState _state;
    private bool _isUnlocking;

    /// <summary>What it is for; the final piece has words of its own.</summary>
    public string Subtitle =>
        IsCapstone
            ? CollectionsUIManager.GetText(CollectionModel, "collection_promise")
            : LocMain.Text($"collection_dialog_{CollectionsUIManager.KindOf(CollectionItemModel)}_description");

    /// <summary>Since when it is his, how he gets it, or that it is too late for that.</summary>
    public string Origin =>
        CollectionItemModel is { Unlocked: true, OwnedSince: > 0 and var since }
            ? LocMain.Text(
                "collection_owned_since",
                LocTimeUtils.GetLocalizedDate(DateTimeOffset.FromUnixTimeSeconds(since).LocalDateTime)
            )
        : CollectionItemModel is { Unlocked: false } && CollectionModel?.IsActive() == false
            ? LocMain.Text("collection_excess_tokens_dialog_season_ended")
        : LocMain.Text(
            IsCapstone ? "collection_dialog_capstone_source" : "collection_dialog_coin_source",
            CollectionName
        );

    public CollectionItemState CellState =>
        IsCapstone && _state == CollectionItemState.Locked ? CollectionItemState.LockedExpired : _state;

    public void OnPrimaryCTAPress()
    {
        if (CollectionItemModel is not { } item || CollectionModel is null || _isUnlocking)
            return;
        var offered = CellState;
        UpdateState();
        // The collection has ended meanwhile, and the dialog says so now.
        if (CellState != offered)
            return;
        switch (CellState)
        {
            case CollectionItemState.Unlockable:
                CollectionTaxonomy.TrackItemOverlayCTAClick(item, unlockable: true);
                Unlock(item).DoNotAwait(Log<CollectionItemDialogViewModel>.Instance);
                return;
            case CollectionItemState.UnlockedUnequipped:
                CollectionTaxonomy.TrackEquipItem(item, "cosmetic_overlay", IsCapstone);
                UI.EquipCollectionItemAsync(item).DoNotAwait(Log<CollectionItemDialogViewModel>.Instance);
                break;
            case CollectionItemState.Locked:
                CollectionTaxonomy.TrackItemOverlayCTAClick(item, unlockable: false);
                ModelRoot.DialogManager.SpawnDialogWithData<CollectionsNeedMoreTokensDialogViewModel>(item);
                break;
        }
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(UpdateState);
        UpdateState();
    }

    private void UpdateState()
    {
        // While it is paid for, it looks as it did.
        if (_isUnlocking)
            return;
        _state = UI.ItemStateFromItem(CollectionItemModel);
        NotifyPropertyChanged(nameof(CellState));
        NotifyPropertyChanged(nameof(Origin));
    }

    /// <summary>Nothing is called the player's before it is.</summary>
    private async Task Unlock(CollectionItemModel item)
    {
        _isUnlocking = true;
        var player = ModelRoot.UserManager.CurrentUser;
        var verdict = await Collections
            .UnlockItem(item.ProductIdentifier, item.CollectionsId)
            .WrapWithLoadingPage(ModelRoot.DialogManager);
        // He may have logged out, or closed the game.
        if (ModelRoot is null || player != ModelRoot.UserManager.CurrentUser)
            return;
        if (verdict == Verdict.Taken)
            UI.ShowUnlocked(item).DoNotAwait(Log<CollectionItemDialogViewModel>.Instance);
        else
            ModelRoot.DialogManager.SpawnVerdictDialog(verdict);
        if (this.IsAlive())
            Close();
    }
}
