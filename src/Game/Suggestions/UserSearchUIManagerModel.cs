/*
 * Holds the flag that UserSearchUIManager sets and then saves.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

public sealed class UserSearchUIManagerModel
{
    [Explained]
    public bool HasSeenFindFriendsTooltip { get; set; }
}
