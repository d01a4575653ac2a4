namespace Lexaloo.Game;

public sealed class ConversationManagerModel
{
    /// <summary>By their ids.</summary>
    public Dictionary<string, ConversationModel> Conversations { get; } = [];
}
