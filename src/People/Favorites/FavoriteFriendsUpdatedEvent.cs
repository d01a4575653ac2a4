namespace Lexaloo.People;

/// <summary>The player's favourites may be others now.</summary>
public sealed class FavoriteFriendsUpdatedEvent : SingletonEvent<FavoriteFriendsUpdatedEvent>;
