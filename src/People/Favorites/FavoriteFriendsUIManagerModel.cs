/*
 * Holds what the player has been told about favourites; FavoriteFriendsUIManager sets the flags.
 */
namespace Lexaloo.People;

public sealed class FavoriteFriendsUIManagerModel
{
    [Explained]
    public bool HasSeenFavoriteFriendsFtue { get; set; }

    [Explained]
    public bool HasSeenFavoriteFriendsTooltip { get; set; }
}
