using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// What the player and others write to each other. The back end's messages that are known follow each other without a gap;
/// those that it doesn't know yet come after them, in the order of writing.
/// </summary>
public sealed class ConversationModel
{
    private readonly SortedList<long, ConversationMessageResponse> _messages = [];

    public string ConvId { get; set; } = "";
    public long UnreadMsgCount { get; set; }
    public bool IsMuted { get; set; }

    /// <summary>Those up to it don't show on this device any more.</summary>
    public long HighestDeletedMessageId { get; set; }

    /// <summary>The newest one that the player has seen.</summary>
    public long LastReadMessageId { get; set; }

    /// <summary>The newest one of which the back end knows that.</summary>
    public long LastMarkedReadMessageId { get; set; }

    /// <summary>The newest one of which a banner has told the player.</summary>
    public long LastToldMessageId { get; set; }

    /// <summary>Whether the player was shown where to mute, report and block.</summary>
    public bool HasSeenSafetyTooltip { get; set; }

    /// <summary>Written here, the first one first.</summary>
    public List<ConversationMessageResponse> UnsentMessages { get; } = [];

    /// <summary>Nobody got them: the other one is gone, or one of the two doesn't want to hear of the other.</summary>
    public List<ConversationMessageResponse> RefusedMessages { get; } = [];

    /// <summary>0 before any is known.</summary>
    [JsonIgnore]
    public long HighestMessageId => _messages.Count > 0 ? _messages.GetKeyAtIndex(_messages.Count - 1) : 0;

    /// <inheritdoc cref="HighestMessageId"/>
    [JsonIgnore]
    public long LowestMessageId => _messages.Count > 0 ? _messages.GetKeyAtIndex(0) : 0;

    /// <summary>How many of the back end's are known.</summary>
    [JsonIgnore]
    internal int KnownCount => _messages.Count;

    [JsonIgnore]
    public bool HasOlderMessages => !IsWhole && LowestMessageId > Math.Max(HighestDeletedMessageId + 1, 1);

    /// <summary>The back end has none before those that are known: whoever wrote them may be gone.</summary>
    [JsonIgnore]
    internal bool IsWhole { get; set; }

    [JsonIgnore]
    public bool IsPartnerTyping { get; internal set; }

    /// <summary>How often the partner was said to be writing.</summary>
    [JsonIgnore]
    internal int TypingNotices { get; set; }

    [JsonIgnore]
    internal bool IsJoined { get; set; }

    /// <summary>The back end lets the player write nothing here.</summary>
    [JsonIgnore]
    internal bool IsClosed { get; set; }

    /// <summary>Ends when nothing is left to send.</summary>
    [JsonIgnore]
    internal Task Sending { get; set; } = Task.CompletedTask;

    /// <summary>As they stand on the screen.</summary>
    public IEnumerable<ConversationMessageResponse> GetConversationMessages() =>
        _messages
            .Values.Where(message => message.MessageId > HighestDeletedMessageId)
            .Concat(RefusedMessages)
            .OrderBy(static message => message.CreationTime)
            .Concat(UnsentMessages);

    /// <summary>Whether the message is known, or the next one.</summary>
    internal bool Follows(long messageId) => messageId <= HighestMessageId + 1;

    /// <summary>A single message. One from before all that are known stays away until those between are fetched.</summary>
    internal void Merge(ConversationMessageResponse message)
    {
        if (message.MessageId >= LowestMessageId)
            Merge([message]);
        else
            RemoveUnsent(message);
    }

    /// <param name="messages">Without a gap, also to those that are known.</param>
    internal void Merge(IEnumerable<ConversationMessageResponse> messages)
    {
        foreach (var message in messages)
        {
            if (message.MessageId is not { } id || id <= 0)
                continue;
            _messages[id] = message;
            RemoveUnsent(message);
        }
    }

    private void RemoveUnsent(ConversationMessageResponse message)
    {
        if (message.Meta?.Uid is { } uid)
            UnsentMessages.RemoveAll(unsent => unsent.Meta?.Uid == uid);
    }
}
