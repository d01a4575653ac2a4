using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;

namespace Brisko.Plenk.Services.Conversation.Hublet;

/// <summary>Hears of it by the real-time connection.</summary>
public sealed class HubletConversationNotifier : ConversationNotifierBase
{
    private const string ServiceName = "conversation";

    private readonly HubletClientBase _client;

    public HubletConversationNotifier(HubletClientBase client)
    {
        _client = client;
        client.SetHandler(ServiceName, OnMessageReceived);
    }

    protected override void Dispose(bool disposing) => _client.RemoveHandler(ServiceName);

    private void OnMessageReceived(string text)
    {
        if (Json.Deserialize(text) is Dictionary<string, object?> told)
            ProcessConversationCommand(told);
        else
            Log<HubletConversationNotifier>.Error(
                "Ignoring conversation message received that could not be parsed. The JSON could be malformed. Found JSON: {0}",
                text
            );
    }

    private void ProcessConversationCommand(Dictionary<string, object?> told)
    {
        if (CollectionsUtil.GetString(told, "conversationID") is not { } id)
        {
            if (CollectionsUtil.GetDictionary(told, "msg") is { } inner)
                ProcessConversationCommand(inner);
            return;
        }
        var sender = CollectionsUtil.GetString(told, "actor") ?? CollectionsUtil.GetString(told, "vrid");
        var time = CollectionsUtil.GetNullableLong(told, "timestamp");
        Notify(
            new ConversationNotification(
                CollectionsUtil.GetString(told, "type") ?? "",
                id,
                sender is null ? default : new Pid(sender),
                time is { } seconds
                    ? DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime
                    : TimeUtil.CurrentDateTime(),
                told
            )
        );
    }
}
