namespace Lexaloo.Game;

public sealed class UserSearchUIManagerModel
{
    public bool HasSeenFindFriendsTooltip { get; set; }
}
