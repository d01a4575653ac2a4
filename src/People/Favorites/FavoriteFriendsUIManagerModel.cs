namespace Lexaloo.People;

public sealed class FavoriteFriendsUIManagerModel
{
    public bool HasSeenFavoriteFriendsFtue { get; set; }
    public bool HasSeenFavoriteFriendsTooltip { get; set; }
}
