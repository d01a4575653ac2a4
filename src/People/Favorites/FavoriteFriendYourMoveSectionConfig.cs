namespace Lexaloo.People;

/// <summary>The place of such a group is that among the others.</summary>
public readonly record struct FavoriteFriendYourMoveSectionConfig(
    FavoriteFriendYourMoveSection Section,
    FavoriteFriendYourMoveSectionSubOrder Order
);
