namespace Lexaloo.People;

/// <param name="IsWaiting">It is on its way to the back end.</param>
public record ChatTextMessageUIModel(
    string ConversationId,
    ConversationMessageResponse MessageModel,
    bool IsMine,
    bool IsWaiting = false
) : ChatUIModelBase, IFittedEntry
{
    public override ChatPrefabMessageType MessageType =>
        IsMine ? ChatPrefabMessageType.PlayerText : ChatPrefabMessageType.OtherPlayerText;

    public override double? Time => MessageModel.CreationTime;

    /// <summary>Something else follows than a further text of the same player.</summary>
    public bool EndsTurn { get; init; } = true;

    public virtual string FittedText => MessageModel.Text ?? "";

    public float SpaceAfter => EndsTurn ? 6 : 0;
}
