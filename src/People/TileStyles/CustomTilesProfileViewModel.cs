/*
 * Backs the dialog that lists tile styles in three sections: owned, in progress and to earn.
 * ShowTiles reads the lists from CustomTilesManager, once at the start and again on each
 * TileStylesToldEvent, and ends in Select, which the tab buttons call too. Select stores the tab
 * and notifies the flags that show or hide the sections. Those flags depend on the tab and partly
 * on the counts, so the lists have to be in place before Select runs.
 */
namespace Lexaloo.People;

/// <summary>All tile styles: the player's, those that he has begun, and those that he can earn.</summary>
public sealed class CustomTilesProfileViewModel : DialogViewModelBase
{
    private InventorySectionVisibilityTools? _inventoryTools;

    [Set, RequireField]
    public LiteScrollRect? LiteScrollRect { get; set; }

    public CustomTilesProfileTabs CurrentTab { get; private set; }

    public IReadOnlyList<CustomTileModel> OwnedTiles { get; private set; } = [];

    public IReadOnlyList<CustomTileModel> InProgressTiles { get; private set; } = [];

    /// <summary>What ends with the season comes first.</summary>
    public IReadOnlyList<CustomTileModel> EarnableTiles { get; private set; } = [];

    public int OwnedCount => OwnedTiles.Count;

    public int InProgressCount => InProgressTiles.Count;

    public int ToEarnCount => EarnableTiles.Count;

    /// <summary>
    /// Doesn't look at the count, so under All this section shows even when the player owns
    /// nothing.
    /// </summary>
    public bool ShowsOwned => IsChosen(CustomTilesProfileTabs.Owned);

    /// <summary>
    /// With a count of 0 this is false under All but true under InProgress; with 3 it is true under
    /// both, and false under Owned.
    /// </summary>
    public bool ShowsInProgress => Shows(CustomTilesProfileTabs.InProgress, InProgressCount);

    public bool ShowsToEarn => Shows(CustomTilesProfileTabs.ToEarn, ToEarnCount);

    private static CustomTilesManager Styles => ModelRoot.CustomTilesManager;

    public void AllTabPressed() => Select(CustomTilesProfileTabs.All);

    public void InProgressTabPressed() => Select(CustomTilesProfileTabs.InProgress);

    public void ToEarnTabPressed() => Select(CustomTilesProfileTabs.ToEarn);

    public void OwnedTabPressed() => Select(CustomTilesProfileTabs.Owned);

    /// <summary>Explains the styles, and leads to where they are switched off.</summary>
    public void OnHowItWorksDialogClick() =>
        ModelRoot.DialogManager.SpawnStandardDialog("TileStylesInfo", secondaryCtaCallback: () =>
        {
            CustomTilesTaxonomy.TrackSettingsButtonPressed();
            ModelRoot.DialogManager.SpawnDialogWithData<SettingsScreenViewModel>(SettingsListSectionType.Game, 0);
        });

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Without a PopupEventsTriggersManager no trigger is sent.
        ModelRoot.Find<PopupEventsTriggersManager>()?.TrySendTrigger("OnEnterTileStyles", Dialog);
    }

    public override void WillClose()
    {
        // Marks first and dispatches second, so that listeners who ask the manager find the styles
        // already seen.
        Styles.MarkAllAsSeenTile();
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<TileStylesToldEvent>(ShowTiles);
        // Has to exist before ShowTiles, whose call of Select uses it to mark what is visible;
        // Select skips that step while it is null.
        _inventoryTools = new(LiteScrollRect!);
        // Select writes the tab to Visit.Part, so a visit that still has it opens on the same tab.
        // No visit, or a part of another type, gives All.
        CurrentTab = Visit?.Part as CustomTilesProfileTabs? ?? CustomTilesProfileTabs.All;
        ShowTiles();
        CustomTilesTaxonomy.TrackInventoryViewed();
    }

    /// <summary>Whoever asks for those alone reads that there are none.</summary>
    private bool Shows(CustomTilesProfileTabs tab, int count) => CurrentTab == tab || count > 0 && IsChosen(tab);

    private bool IsChosen(CustomTilesProfileTabs tab) => CurrentTab == CustomTilesProfileTabs.All || CurrentTab == tab;

    private void ShowTiles()
    {
        // Compared as a set below: the same styles in another order keep the old list, while one
        // more or one fewer replaces it.
        var owned = Styles.GetOwnedStyles(gameId: null);
        // The cells stay in their places while the player chooses.
        if (!OwnedTiles.ToHashSet().SetEquals(owned))
            OwnedTiles = owned;
        InProgressTiles =
        [
            .. Styles.InProgressTilesets.Select(style => Styles.GetStaticDataOrDefault(style.TilesetId)),
        ];
        EarnableTiles = [.. Styles.LimitedEarnableTiles, .. Styles.PermanentEarnableTiles];
        // The setters notify nobody, so a new list or count reaches the view only through these
        // calls.
        NotifyPropertyChanged(nameof(OwnedTiles));
        NotifyPropertyChanged(nameof(InProgressTiles));
        NotifyPropertyChanged(nameof(EarnableTiles));
        NotifyPropertyChanged(nameof(OwnedCount));
        NotifyPropertyChanged(nameof(InProgressCount));
        NotifyPropertyChanged(nameof(ToEarnCount));
        Select(CurrentTab);
    }

    private void Select(CustomTilesProfileTabs tab)
    {
        CurrentTab = tab;
        Visit?.Part = tab;
        NotifyPropertyChanged(nameof(CurrentTab));
        NotifyPropertyChanged(nameof(ShowsOwned));
        NotifyPropertyChanged(nameof(ShowsInProgress));
        NotifyPropertyChanged(nameof(ShowsToEarn));
        _inventoryTools?.DelayedMarkAllVisibleItemAsSeen();
    }
}
