namespace Lexaloo.Home;

public sealed class AutoStartFriendManagerModel
{
    /// <summary>In Unix seconds; 0 for never.</summary>
    public long LastAutostartFriendFetchedTimestampInSeconds { get; set; }
}
