/*
 * Holds the messages of the inbox in a dictionary, one for each id.
 */
namespace Lexaloo.Game;

public sealed class InboxManagerModel
{
    /// <summary>By their ids.</summary>
    public Dictionary<string, InboxMessageModel> AllMessages { get; } = [];
}
