/*
 * Shows one collection on its screen and keeps progress, tokens and buttons in step with what
 * happens elsewhere. InitializeInternal takes the collection out of the route parameters,
 * subscribes to events and starts the routines for the cells, the tooltip and, near the end, the
 * expiry. Most properties are worked out from CollectionModel when read, so the event handlers
 * store nothing and just announce which ones to read again. The End routine sends an update event
 * itself, which comes back through OnEvent and renews the whole screen.
 */
using System.Collections;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>A collection: its final piece, the things that lead to it, and the tokens that pay for them.</summary>
public sealed class CollectionsScreenViewModel
    : CollectionDialogViewModelBase,
        IEventSubscriber<CollectionsDataUpdatedEvent>,
        IEventSubscriber<CollectionItemEquippedEvent>,
        IEventSubscriber<TileStyleChangedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<ThemeUpdatedEvent>
{
    /// <summary>
    /// With ten cells the last begins 0.45 seconds into the sequence and rests at 0.8, which is
    /// 0.95 after opening. The tooltip waits 1.25, which leaves room for up to 16 cells; change
    /// these numbers together.
    /// </summary>
    private const float SecondsBeforeItems = 0.15f;
    private const float SecondsBetweenItems = 0.05f;
    private const float SecondsOfRise = 0.35f;
    private const float RiseHeight = 120;
    private const float SecondsBeforeTooltip = 1.25f;

    /// <summary>
    /// Kept so that OnDestroyed can stop it; null until the first wait of ShowItems is over.
    /// </summary>
    private Sequence? _rise;

    /// <summary>Has a cell for each thing.</summary>
    [Set, RequireField]
    public Group CollectionItemContainer { get; set; } = null!;

    /// <summary>
    /// Without a collection this is empty and the numbers below are zero, so that the view can read
    /// them before or without one.
    /// </summary>
    public IReadOnlyList<CollectionItemModel> CollectionItems => CollectionModel?.Items ?? [];

    public int CapstoneUnlockProgress => CollectionModel?.CapstoneUnlockProgress ?? 0;

    public int CapstoneUnlockGoal => CollectionModel?.CapstoneUnlockGoal ?? 0;

    /// <summary>
    /// A fraction, not a percentage: 3 of 12 gives 0.25. The cast keeps integer division from
    /// cutting that to 0, and a goal of zero gives 0 instead of a division by zero.
    /// </summary>
    public float ProgressPercent => CapstoneUnlockGoal == 0 ? 0 : (float)CapstoneUnlockProgress / CapstoneUnlockGoal;

    public string ProgressBarColorKey =>
        IsCapstoneLocked ? "progress_bar_fill_gradient" : "progress_bar_fill_gradient_complete";

    /// <summary>
    /// No collection counts as locked too.
    /// </summary>
    public bool IsCapstoneLocked => CollectionModel is not { IsCapstoneUnlocked: true };

    /// <summary>What it does, in the theme's words.</summary>
    public string Promise => CollectionsUIManager.GetText(CollectionModel, "collection_promise");

    /// <summary>Its tiles write its name.</summary>
    public string CapstoneWord => CapstoneTitle.ToUpperInvariant();

    public CustomTileModel? CapstoneStyle => ModelRoot.CustomTilesManager.GetStaticData(Capstone?.ProductIdentifier);

    /// <summary>
    /// False while the capstone is locked, and again once it is equipped.
    /// </summary>
    public bool CanEquipCapstone => UI.ItemStateFromItem(Capstone) == CollectionItemState.UnlockedUnequipped;

    /// <summary>
    /// Running comes before completeness: an active collection is Expiring even with its capstone
    /// unlocked. Once it has ended, the capstone decides between Expired and Complete. No
    /// collection gives Expired, since it counts as locked.
    /// </summary>
    public CollectionsHeaderStates CollectionsScreenState =>
        CollectionModel?.IsActive() is true ? CollectionsHeaderStates.Expiring
        : IsCapstoneLocked ? CollectionsHeaderStates.Expired
        : CollectionsHeaderStates.Complete;

    /// <summary>There is still something to pay for.</summary>
    public bool NeedsTokens => IsCapstoneLocked && CanGetTokens;

    /// <summary>So many the levels of its seasons still bring, without money.</summary>
    public int TokensToCome => UI.CountTokensToCome(CollectionModel);

    public LocKey MoreTokensText => LocMain.Key(TokensToCome > 0 ? "collection_more_tokens" : "collection_comes_again");

    /// <summary>What seasons bring now pays for the next.</summary>
    public bool CanGetTokens => CollectionModel?.IsActive() is true;

    /// <summary>
    /// Needs an unlocked capstone either way: while the collection runs, tokens can pile up, and
    /// within the exchange window those that are left can be swapped.
    /// </summary>
    public bool ExcessTokenSectionEnabled =>
        UI.CanAccumulateExcessTokens(CollectionModel) || UI.CanExchangeExcessTokens(CollectionModel);

    public TooltipData CollectionsFTUEItemsTooltipData { get; private set; } = TooltipData.Hide;

    public TooltipData CollectionsWalletTooltipData { get; private set; } = TooltipData.Hide;

    public void OnPlusButtonPress()
    {
        // ShowSeason is handed over as the action of the dialog's primary button; it isn't called
        // here.
        if (CollectionModel is { } collection)
            UI.ShowNeedMoreTokensDialogGeneric(collection, UI.ShowSeason);
    }

    public void OnWalletButtonPress()
    {
        CollectionTaxonomy.TrackCollectionCoinWalletToolTipClick(CollectionId);
        CollectionsWalletTooltipData = TooltipData.Show();
        // The property doesn't announce its own changes, so the new value has to be set before
        // this call.
        NotifyPropertyChanged(nameof(CollectionsWalletTooltipData));
    }

    public void OnInfoButtonPress()
    {
        if (CollectionModel is { } collection)
            UI.ShowInfoDialog(collection);
    }

    public void OnExcessRewardsButtonPress()
    {
        if (CollectionModel is { } collection)
            UI.ShowCollectionExchangeTokensDialog(collection, "collection_page");
    }

    public void OnCapstoneCellPress()
    {
        if (Capstone is not { } capstone)
            return;
        CollectionTaxonomy.TrackItemCardClick(capstone, "capstone");
        ModelRoot.DialogManager.SpawnDialogWithData<CollectionItemDialogViewModel>(capstone);
    }

    public void OnEquipCapstoneItemPress()
    {
        if (Capstone is not { } capstone)
            return;
        CollectionTaxonomy.TrackEquipItem(capstone, "collection_page", isCapstone: true);
        UI.EquipCollectionItemAsync(capstone).DoNotAwait(Log<CollectionsScreenViewModel>.Instance);
    }

    /// <summary>The player does what it says, perhaps before it has come.</summary>
    public void EndHint()
    {
        // ShowTooltip asks whether it may show just after its waits, so a mark set before then
        // keeps the tooltip from coming at all. Hiding it below is for the case that it is already
        // there.
        UI.SetTooltipFTUESeen();
        CollectionsFTUEItemsTooltipData = TooltipData.Hide;
        NotifyPropertyChanged(nameof(CollectionsFTUEItemsTooltipData));
    }

    public void EndFTUETooltips(SceneObject tooltip) => UI.SetTooltipFTUESeen();

    public void OnEvent(CollectionsDataUpdatedEvent eventData)
    {
        // The event can name several collections; those that don't include this one are ignored.
        if (CollectionModel is { } collection && eventData.CollectionModels.Contains(collection))
            NotifyEverything();
    }

    public void OnEvent(CollectionItemEquippedEvent eventData) => NotifyPropertyChanged(nameof(CanEquipCapstone));

    /// <summary>
    /// Choosing a tile style elsewhere can equip or unequip the capstone without an event about
    /// collection items.
    /// </summary>
    public void OnEvent(TileStyleChangedEvent eventData) => NotifyPropertyChanged(nameof(CanEquipCapstone));

    /// <summary>Tokens may have come, or gone.</summary>
    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyProgress();

    public void OnEvent(ThemeUpdatedEvent eventData)
    {
        if (eventData.ThemedFeature == ThemedFeature.Collections)
            NotifyPropertyChanged(nameof(CollectionName));
    }

    /// <param name="data">The parameters of the way here.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The base takes the collection itself as its first datum, so it is unwrapped here. Data
        // of another kind, or none, become null, and then nothing is subscribed or started.
        base.InitializeInternal(parent, [(data.FirstOrDefault() as CollectionsNavigationRouteParameters)?.Collection]);
        if (CollectionModel is not { } collection)
            return;
        Events.Add<CollectionsDataUpdatedEvent>(this);
        Events.Add<CollectionItemUnlockedEvent>(NotifyProgress);
        Events.Add<CollectionItemEquippedEvent>(this);
        Events.Add<TileStyleChangedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<ThemeUpdatedEvent>(this);
        CollectionTaxonomy.TrackCollectionLobbyView(collection);
        // Hidden before the routine's first wait; otherwise the cells would stand in their places
        // for a moment and then jump down to rise.
        CollectionItemContainer.Alpha = 0;
        StartRoutine(ShowItems());
        StartRoutine(ShowTooltip(collection));
        // The wait for the end is started just when less than a day is left: with 3,600 seconds it
        // is, with a full day or with 0 it isn't.
        if (TimeRemainingInSeconds is > 0 and < TimeUtils.DayInSeconds)
            StartRoutine(End(collection));
    }

    protected override void OnDestroyed()
    {
        // Stopped before the base takes the screen down, so that it doesn't go on moving cells
        // that are gone.
        _rise?.Kill();
        base.OnDestroyed();
    }

    /// <summary>
    /// Names what depends on progress, on the capstone or on the token balance. A new property
    /// worked out from these has to be added, or the view keeps its old value after an unlock or a
    /// change of inventory.
    /// </summary>
    private void NotifyProgress()
    {
        NotifyPropertyChanged(nameof(CapstoneUnlockProgress));
        NotifyPropertyChanged(nameof(ProgressPercent));
        NotifyPropertyChanged(nameof(ProgressBarColorKey));
        NotifyPropertyChanged(nameof(IsCapstoneLocked));
        NotifyPropertyChanged(nameof(CanEquipCapstone));
        NotifyPropertyChanged(nameof(CollectionsScreenState));
        NotifyPropertyChanged(nameof(NeedsTokens));
        NotifyPropertyChanged(nameof(TokensToCome));
        NotifyPropertyChanged(nameof(MoreTokensText));
        NotifyPropertyChanged(nameof(ExcessTokenSectionEnabled));
    }

    /// <summary>They rise into their places, one after the other.</summary>
    private IEnumerator ShowItems()
    {
        yield return Wait.Seconds(SecondsBeforeItems);
        _rise = new Sequence().Insert(0, CollectionItemContainer.FadeTo(1, SecondsOfRise));
        foreach (var (index, cell) in CollectionItemContainer.Object.Children.Index())
        {
            // The resting height is read before the animation is made, because the cell starts 120
            // lower: one that rests at 40 goes from -80 to 40. The third cell, with index 2,
            // starts after 0.1 seconds.
            var place = cell.Place.LocalPosition.Y;
            _rise.Insert(
                index * SecondsBetweenItems,
                cell.Place.LocalMoveTo(Axis.Y, place, SecondsOfRise).From(place - RiseHeight).Ease(Ease.OutQuad)
            );
        }
    }

    /// <summary>The collection ends before the player's eyes.</summary>
    private IEnumerator End(CollectionModel collection)
    {
        yield return Wait.Until(() => TimeRemainingInSeconds == 0);
        // Sent over the game's bus and not handled here directly, so that other subscribers hear
        // of the end as well.
        GameEventBus.Instance.Dispatch(new CollectionsDataUpdatedEvent([collection]));
    }

    /// <summary>It waits for the introduction.</summary>
    private IEnumerator ShowTooltip(CollectionModel collection)
    {
        // The order matters: the question whether to show comes after both waits, because the
        // introduction may be seen, or the hint ended, in the meantime.
        yield return Wait.Seconds(SecondsBeforeTooltip);
        yield return Wait.Until(IsInFront);
        if (!UI.ShouldShowTooltips(collection))
            yield break;
        CollectionTaxonomy.TrackCollectionToolTipFTUEView(CollectionId);
        CollectionsFTUEItemsTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(CollectionsFTUEItemsTooltipData));
    }

    /// <summary>
    /// True when no other dialog is first on the stack.
    /// </summary>
    private bool IsInFront() => ModelRoot.DialogManager.DialogStack.FirstDialog() == Dialog;
}
