namespace Lexaloo.People;

/// <summary>What nobody wrote, in the player's language.</summary>
public record ChatSystemMessageUIModel(string Message, double? At = null) : ChatUIModelBase, IFittedEntry
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.SystemMessage;

    public override double? Time => At;

    public string FittedText => Message;
}
