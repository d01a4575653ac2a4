namespace Lexaloo.Wire;

/// <summary>The line by which a client follows friends' coming and going. Who has more of them sends several.</summary>
public static class FriendLine
{
    public const int MostFriends = 300;
}
