namespace Lexaloo.People;

/// <summary>Chooses the cell of each entry of a talk.</summary>
public sealed class ChatMessageResolver : PrefabResolverBase<ChatPrefabMessageType, ViewModelBase>
{
    protected override ChatPrefabMessageType GetSwitchDataFromObject(object? data)
    {
        if (data is ChatUIModelBase entry)
            return entry.MessageType;
        Log<ChatMessageResolver>.Error("{0} is no entry of a talk", data);
        return ChatPrefabMessageType.None;
    }
}
