namespace Lexaloo.People;

/// <summary>What the social network tells of a player who has connected it.</summary>
public interface IFacebookService
{
    /// <param name="fbUserId">The player's number there.</param>
    /// <returns>The numbers of his friends who play too; none when the network doesn't answer.</returns>
    Task<IReadOnlyList<string>?> FetchFriends(string fbUserId);
}
