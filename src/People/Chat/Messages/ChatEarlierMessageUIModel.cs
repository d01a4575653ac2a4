namespace Lexaloo.People;

/// <summary>Stands for older entries, which come as the player scrolls up to them.</summary>
public sealed record ChatEarlierMessageUIModel : ChatUIModelBase
{
    public override ChatPrefabMessageType MessageType => ChatPrefabMessageType.Earlier;
}
