/*
 * Lists the owned and the limited stickers and lets the player narrow the view to one of the two
 * groups. ShowStickers loads both lists, announces them and ends in Select, through which each
 * change of group passes too. The chosen group is also kept in the Visit, from which the dialog
 * takes it when it opens. Closing marks the stickers of both lists as seen.
 */
using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>All stickers that the player has, and those that he can still earn.</summary>
public sealed class StickersProfileViewModel
    : DialogViewModelBase,
        IStickerPicker,
        IEventSubscriber<MyProfileInventoryEvents>
{
    private InventorySectionVisibilityTools? _inventoryTools;

    [Set, RequireField]
    public LiteScrollRect? LiteScrollRect { get; set; }

    public IReadOnlyList<StickersModel> OwnedStickers { get; private set; } = [];

    public int OwnedStickersCount => OwnedStickers.Count;

    public IReadOnlyList<StickersModel> LimitedStickers { get; private set; } = [];

    public int LimitedStickersCount => LimitedStickers.Count;

    public bool ShowLimitedStickers => LimitedStickersCount > 0;

    public StickersTabsSelection GroupSelection { get; private set; }

    public bool ShowsOwned => GroupSelection != StickersTabsSelection.ToEarn;

    /// <summary>
    /// With limited stickers, All shows both groups, Owned hides this one and ToEarn hides the
    /// owned ones. Without limited stickers this is false whatever is chosen.
    /// </summary>
    public bool ShowsToEarn => ShowLimitedStickers && GroupSelection != StickersTabsSelection.Owned;

    public void OnAllButtonClick() => Select(StickersTabsSelection.All);

    public void OnOwnedButtonClick() => Select(StickersTabsSelection.Owned);

    public void OnToEarnButtonClick() => Select(StickersTabsSelection.ToEarn);

    public bool OnStickerSelected(StickersModel sticker)
    {
        ModelRoot.InventoryUIManager.ShowSticker(sticker);
        return true;
    }

    /// <summary>Another season may offer others.</summary>
    public void OnEvent(MyProfileInventoryEvents eventData)
    {
        // SequenceEqual compares the order too. Only a difference in the limited stickers loads
        // the lists again, and then both of them.
        if (!LimitedStickers.SequenceEqual(ModelRoot.InventoryUIManager.GetLimitedStickers()))
            ShowStickers();
    }

    public override void WillClose()
    {
        // Takes both lists whole, so stickers in a group that was hidden are marked as well.
        ModelRoot.StickersManager.MarkAsSeen([.. OwnedStickers, .. LimitedStickers]);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<MyProfileInventoryEvents>(this);
        // The scroll rect has to be set by now, and the tools have to exist before ShowStickers,
        // whose Select uses them.
        _inventoryTools = new(LiteScrollRect!);
        // A Part that is missing or of another type gives null, and so All.
        GroupSelection = Visit?.Part as StickersTabsSelection? ?? StickersTabsSelection.All;
        ShowStickers();
    }

    private void ShowStickers()
    {
        // Both lists are replaced before anything is announced, so a view never reads a new list
        // beside an old count.
        OwnedStickers = ModelRoot.InventoryUIManager.GetOwnedStickers();
        LimitedStickers = ModelRoot.InventoryUIManager.GetLimitedStickers();
        NotifyPropertyChanged(nameof(OwnedStickers));
        NotifyPropertyChanged(nameof(OwnedStickersCount));
        NotifyPropertyChanged(nameof(LimitedStickers));
        NotifyPropertyChanged(nameof(LimitedStickersCount));
        NotifyPropertyChanged(nameof(ShowLimitedStickers));
        // Without any to earn there are no groups.
        Select(ShowLimitedStickers ? GroupSelection : StickersTabsSelection.All);
    }

    private void Select(StickersTabsSelection group)
    {
        GroupSelection = group;
        Visit?.Part = group;
        NotifyPropertyChanged(nameof(GroupSelection));
        NotifyPropertyChanged(nameof(ShowsOwned));
        NotifyPropertyChanged(nameof(ShowsToEarn));
        _inventoryTools?.DelayedMarkAllVisibleItemAsSeen();
    }
}
