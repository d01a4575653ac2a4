namespace Lexaloo.People;

/// <summary>The sections that the friends tab fills itself.</summary>
public static class FriendsSections
{
    /// <summary>Whoever has a heart stands here and nowhere else.</summary>
    public const string FavoriteFriends = "FavoriteFriends";

    /// <summary>Stands there until somebody has one.</summary>
    public const string NoFavoriteFriends = "NoFavoriteFriends";

    /// <summary>Friends who are back after a long time.</summary>
    public const string NewAndReact = "NewAndReactFriends";

    public const string OnlineAndActiveFriends = "OnlineAndActiveFriends";

    /// <summary>Leads to the list of all friends.</summary>
    public const string AllFriends = "AllFriendsLink";

    public const string Discover = "SuggestedFriends";

    /// <summary>Stands there until somebody is suggested.</summary>
    public const string DiscoverAwaited = "SuggestedFriendsAwaited";

    public const string FacebookConnect = "FacebookConnect";

    public const string NewGame = "NewGameWithFriends";
}
