namespace Lexaloo.People;

/// <summary>A heart has changed, and stands still again.</summary>
public sealed class FavoriteFriendsButtonToggledEvent : SingletonEvent<FavoriteFriendsButtonToggledEvent>;
