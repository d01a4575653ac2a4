namespace Lexaloo.People;

public sealed class ChatUIManagerModel
{
    /// <summary>What the player has written and not sent, by talks.</summary>
    public Dictionary<string, string> Unsent { get; } = [];
}
