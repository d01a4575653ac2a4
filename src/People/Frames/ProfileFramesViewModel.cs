/*
 * Backs the dialog in which the player looks through owned and locked profile frames and puts one
 * on. ShowFrames takes both lists from ProfileFramesManager, Select sets which of them ShownFrames
 * yields, and OnFrameSelected sets the one frame that the Selected properties describe. Inventory,
 * equip and milestone events lead back to ShowFrames or ShowSelected. Most values are computed on
 * each read, so a change reaches the view only through the notices raised there.
 */
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>The frames that the player has or can earn. One of them stands above, to be put on.</summary>
public sealed class ProfileFramesViewModel : DialogViewModelBase, IFramePicker, IEventSubscriber<InventoryUpdatedEvent>
{
    private InventorySectionVisibilityTools? _inventoryTools;
    /// <summary>
    /// Holds the place until InitializeInternal picks a frame, so that nothing that reads the
    /// selection meets null. ShowFrames runs once before that and already compares ids with this
    /// one.
    /// </summary>
    private FrameInfo _selected = new(null, CustomizationSection.Owned);

    [Set, RequireField]
    public LiteScrollRect? LiteScrollRect { get; set; }

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public ProfileFramesGroupSelection GroupSelection { get; private set; }

    public IReadOnlyList<FrameInfo> OwnedFrames { get; private set; } = [];

    public IReadOnlyList<FrameInfo> LockedFrames { get; private set; } = [];

    public int OwnedCount => OwnedFrames.Count;

    public int LockedCount => LockedFrames.Count;

    public bool HasLockedFrames => LockedCount > 0;

    /// <summary>
    /// Owned frames come before locked ones when both show: 5 owned and 3 locked give 8, the locked
    /// ones last.
    /// </summary>
    public IEnumerable<FrameInfo> ShownFrames =>
        GroupSelection switch
        {
            ProfileFramesGroupSelection.Owned => OwnedFrames,
            ProfileFramesGroupSelection.ToEarn => LockedFrames,
            _ => OwnedFrames.Concat(LockedFrames),
        };

    public AssetRef<object>? ProfileFrame => _selected.FrameImage;

    public bool HasProfileFrame => ProfileFrame is not null;

    public string SelectedName => _selected.FrameName;

    public string SelectedOrigin => _selected.Origin;

    /// <summary>
    /// The unlock time counts seconds from the epoch and is shown as a local date. Zero or less
    /// gives an empty text.
    /// </summary>
    public string SelectedSince =>
        ModelRoot.ProfileFramesManager.GetUnlockTime(_selected.FrameId) is > 0 and var time
            ? LocMain.Text(
                "frames_since",
                LocTimeUtils.GetLocalizedDate(TimeUtils.Epoch.AddSeconds(time).ToLocalTime())
            )
            : "";

    public ProfileFrameState SelectedState => ModelRoot.ProfileFramesManager.GetState(_selected);

    /// <summary>The player can go to where he gets it.</summary>
    public bool HasWay => Way is not null;

    public LocKey WayText =>
        LocMain.Key(SelectedState == ProfileFrameState.Claim ? "frames_claim" : "thing_show_where");

    /// <summary>
    /// Null for an owned frame, so HasWay is false and OnShowWhereClick does nothing. It is looked
    /// up anew on each read and follows the selection without being stored.
    /// </summary>
    private Action? Way => _selected.IsOwned ? null : ModelRoot.GetWayTo(_selected.FrameId);

    public void OnAllButtonClick() => Select(ProfileFramesGroupSelection.All);

    public void OnOwnedButtonClick() => Select(ProfileFramesGroupSelection.Owned);

    public void OnToEarnButtonClick() => Select(ProfileFramesGroupSelection.ToEarn);

    public void OnHowItWorksDialogClick()
    {
        ProfileFramesTaxonomy.TrackHowItWorksPressed();
        ModelRoot.DialogManager.SpawnStandardDialog("ProfileFramesInfo");
    }

    public void OnPutOnClick()
    {
        // Counted before the request starts, so the count tells of the press and not of its
        // success.
        ProfileFramesTaxonomy.TrackEquipButtonPressed();
        ModelRoot
            .ProfileFramesManager.EquipProfileFrameAsync(_selected.FrameId)
            .DoNotAwait(Log<ProfileFramesViewModel>.Instance);
    }

    public void OnShowWhereClick() => Way?.Invoke();

    public void OnFrameSelected(FrameInfo frame)
    {
        _selected = frame;
        ShowSelected();
        // Every cell is told, because the one chosen before has to lose its mark as well as the
        // new one gain it.
        foreach (var cell in Object.Below<ProfileFrameCellViewModel>())
            cell.UpdateSelection();
    }

    public bool IsSelected(FrameInfo frame) => frame.FrameId == _selected.FrameId;

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            ShowFrames();
    }

    public override void WillClose()
    {
        // Both lists are marked whatever group was shown, so a frame counts as seen even if the
        // player never scrolled to it.
        ModelRoot.ProfileFramesManager.MarkAsSeen([.. OwnedFrames, .. LockedFrames]);
        base.WillClose();
    }

    /// <param name="data">The frame to begin with; else it is the one that the player wears.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<ProfileFramesEquipClickedEvent>(ShowSelected);
        // Each feature has frames of its own to earn.
        Events.Add<FeatureMilestoneUpdatedEvent>(ShowFrames);
        _inventoryTools = new(LiteScrollRect!);
        // Has to be set before ShowFrames, which hands it on to Select. Without a remembered group
        // all frames show.
        GroupSelection = Visit?.Part as ProfileFramesGroupSelection? ?? ProfileFramesGroupSelection.All;
        ShowFrames();
        // Relies on ShowFrames having filled the lists. If data holds no FrameInfo the first owned
        // frame is taken, so at least one must be owned.
        OnFrameSelected(data.OfType<FrameInfo>().FirstOrDefault() ?? OwnedFrames[0]);
        InventoryTaxonomy.TrackProfileFramesScreenViewed();
        ProfileFramesTaxonomy.TrackScreenViewed();
    }

    /// <summary>
    /// Owned frames are compared as a set, locked ones in order. Owned A, B turning into B, A
    /// leaves the view alone, while locked C, D turning into D, C is taken over. The selection is
    /// then looked up by id in the new lists, and the old one stays if its id is gone.
    /// </summary>
    private void ShowFrames()
    {
        var (owned, locked) = (
            ModelRoot.ProfileFramesManager.OwnedProfileFrames,
            ModelRoot.ProfileFramesManager.LockedProfileFrames
        );
        // The cells stay in their places while the player chooses.
        if (OwnedFrames.ToHashSet().SetEquals(owned) && LockedFrames.SequenceEqual(locked))
            return;
        (OwnedFrames, LockedFrames) = (owned, locked);
        NotifyPropertyChanged(nameof(OwnedCount));
        NotifyPropertyChanged(nameof(LockedCount));
        NotifyPropertyChanged(nameof(HasLockedFrames));
        // Without any to earn there are no groups.
        Select(HasLockedFrames ? GroupSelection : ProfileFramesGroupSelection.All);
        // The one that stands above may be the player's now.
        _selected = OwnedFrames.Concat(LockedFrames).FirstOrDefault(IsSelected) ?? _selected;
        ShowSelected();
    }

    private void ShowSelected()
    {
        // Names the properties that derive from the selection. One that is added later has to be
        // named here too, or the view keeps its old value.
        NotifyPropertyChanged(nameof(ProfileFrame));
        NotifyPropertyChanged(nameof(HasProfileFrame));
        NotifyPropertyChanged(nameof(SelectedName));
        NotifyPropertyChanged(nameof(WayText));
        NotifyPropertyChanged(nameof(SelectedOrigin));
        NotifyPropertyChanged(nameof(SelectedSince));
        NotifyPropertyChanged(nameof(SelectedState));
        NotifyPropertyChanged(nameof(HasWay));
    }

    private void Select(ProfileFramesGroupSelection group)
    {
        GroupSelection = group;
        // InitializeInternal reads the group back from here.
        Visit?.Part = group;
        NotifyPropertyChanged(nameof(GroupSelection));
        NotifyPropertyChanged(nameof(ShownFrames));
        // Another group brings other frames into view, and these have to be marked as seen too.
        _inventoryTools?.DelayedMarkAllVisibleItemAsSeen();
    }
}
