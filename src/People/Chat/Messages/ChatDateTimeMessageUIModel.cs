namespace Lexaloo.People;

/// <summary>When the entries below it were written.</summary>
public sealed record ChatDateTimeMessageUIModel(long TimestampSeconds) : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.DateTime;
}
