using Brisko.ObservableFramework;

namespace Lexaloo.Game;

/// <summary>Whether a player takes part in a conversation.</summary>
public sealed class ConversationOptInfo : StoredRecord
{
    public string ConvId { get; set; } = "";
    public Observable<bool> IsOptedIn { get; } = new(false);
}
