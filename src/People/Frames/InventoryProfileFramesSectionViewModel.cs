/*
 * Puts the player's owned frames into the inventory as a section, with their count and a badge for
 * unseen ones. The numbers and the list are read from ProfileFramesManager on each access, so no
 * copy is kept here. A tap on a frame opens a dialog with that frame, while ShowAll goes to the
 * screen of frames.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>The frames that the player can wear.</summary>
public sealed class InventoryProfileFramesSectionViewModel : InventorySectionViewModelBase, IFramePicker
{
    public override int Owned => ModelRoot.ProfileFramesManager.OwnedProfileFrames.Count;

    /// <summary>
    /// The worn frame is sorted first, so the cut at MostItems falls on others.
    /// </summary>
    public override IEnumerable<object> ItemList => ModelRoot.ProfileFramesManager.OwnedProfileFrames.Take(MostItems);

    protected override int UnseenCount => ModelRoot.ProfileFramesManager.UnseenOwnedProfileFrames;

    protected override RedBadgeLocation BadgeLocation => RedBadgeLocation.GamesListProfileInventoryProfileFrames;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        SortAfter<ProfileFramesViewModel>();
    }

    public override void ShowAll()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ProfileFrames);
        InventoryTaxonomy.TrackInventoryHeaderPress("all_profiles");
        InventoryTaxonomy.TrackProfileFrameInfoTapped();
    }

    public void OnFrameSelected(FrameInfo frame) =>
        ModelRoot.DialogManager.SpawnDialogWithData<ProfileFramesViewModel>(frame);
}
