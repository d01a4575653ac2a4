using Lexaloo.App;

namespace Lexaloo.Game;

public sealed class ConversationManagerModel
{
    /// <summary>By their ids.</summary>
    public Dictionary<string, ConversationModel> Conversations { get; } = [];

    /// <summary>Whether the player has seen how people are expected to talk.</summary>
    [Explained]
    public bool HasShownCommunityGuidelinesDialog { get; set; }
}
