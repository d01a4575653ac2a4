namespace Lexaloo.People;

/// <summary>Tells with the first heart what it does.</summary>
public sealed class FavoriteFriendsFtueOverlayViewModel : DialogViewModelBase
{
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.FavoriteFriendsUIManager.MarkFtueAsSeen();
        FavoriteFriendsTaxonomy.TrackFtueViewed();
    }
}
