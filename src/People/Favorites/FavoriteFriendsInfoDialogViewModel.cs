/*
 * Counts a press on the info button each time the dialog is set up, and marks nothing as seen.
 */
namespace Lexaloo.People;

/// <summary>Tells what hearts do, whenever somebody asks.</summary>
public sealed class FavoriteFriendsInfoDialogViewModel : DialogViewModelBase
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        FavoriteFriendsTaxonomy.TrackFriendsScreenFavoriteInfoPress();
    }
}
