namespace Lexaloo.People;

/// <summary>The player has read what a heart does, or where its owners stand.</summary>
public sealed class FavoriteFriendsSeenFtue : SingletonEvent<FavoriteFriendsSeenFtue>;
