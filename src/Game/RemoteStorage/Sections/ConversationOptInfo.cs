using Brisko.ObservableFramework;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Whether a player takes part in a conversation, and what only he knows of it.</summary>
public sealed class ConversationOptInfo : StoredRecord
{
    public string ConvId { get; set; } = "";
    public Observable<bool> IsOptedIn { get; } = new(false);

    /// <summary>He has deleted all up to this one.</summary>
    public Observable<long> HighestDeletedMessageId { get; } = new(0);

    /// <summary>What he wrote to a computer opponent, which nobody else keeps, by the messages' own ids.</summary>
    public ObservableDictionary<string, ConversationMessageResponse> OwnMessages { get; } = [];
}
