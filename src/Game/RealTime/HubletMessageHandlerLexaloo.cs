/*
 * Listens to the raw lines of the connection and dispatches what they say on GameEventBus. The
 * constructor hooks up three ways in: HearConversation for raw "ipub" lines, TryRead for "ichat"
 * and "pres" lines, and one handler for each topic in HubletTopics. JSON goes through
 * HubletTopics.Announce, while presence is read field by field. Dispose undoes all three.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Turns the lines of the real-time connection into events.</summary>
public sealed class HubletMessageHandlerLexaloo : IDisposable
{
    private const string ConversationTopic = "conversation";
    /// <summary>
    /// "ichat " has six characters and one more is skipped, so "ichat :7 8 {...}" is read from the
    /// 7 on.
    /// </summary>
    private const int ChatStart = 7;
    private const string NobodyThere = "[User is not online right now.]";

    private readonly HubletClientBase _client;

    public HubletMessageHandlerLexaloo(HubletClientBase client)
    {
        _client = client;
        // The kit has its own handler for conversations.
        client.RawMessageReceived += HearConversation;
        client.SetUnexpectedMessageHandler(nameof(HubletMessageHandlerLexaloo), TryRead);
        // Topics are taken once, here. One that is added later gets no handler from this object.
        foreach (var (topic, handler) in HubletTopics.All)
            client.SetHandler(topic, handler);
    }

    public void Dispose()
    {
        _client.RawMessageReceived -= HearConversation;
        _client.RemoveUnexpectedMessageHandler(nameof(HubletMessageHandlerLexaloo));
        foreach (var topic in HubletTopics.All.Keys)
            _client.RemoveHandler(topic);
    }

    private static void HearConversation(string line)
    {
        if (!line.StartsWith("ipub ", StringComparison.Ordinal))
            return;
        // Index 4 is the blank after the command; the field names looked for begin with a blank
        // too.
        var fields = new LineFields(line, 4);
        if (fields.Next(" type:") == ConversationTopic)
            HubletTopics.Announce(fields.Last(" msg:"), static (HubletConversationResponse message) =>
                new ConversationMessageReceivedHubletEvent(message)
            );
    }

    private static bool TryRead(string line)
    {
        if (line.StartsWith("ichat ", StringComparison.Ordinal))
            return TryReadChat(line);
        if (!line.StartsWith("pres ", StringComparison.Ordinal))
            return false;
        ReadPresence(new LineFields(line, 4));
        return true;
    }

    /// <summary>The command and one character more, who writes, to whom, and the message.</summary>
    private static bool TryReadChat(string line)
    {
        // The length is checked first because the range would throw on a shorter line. Splitting
        // into at most three parts keeps the blanks inside the message.
        if (line.Length < ChatStart || line[ChatStart..].Split(' ', 3) is not [_, _, { Length: > 0 } message])
        {
            Log<HubletMessageHandlerLexaloo>.Error("invalid message in ichat :{0}", line);
            return false;
        }
        // This notice is not JSON, so Announce would log it as unreadable. The line still counts
        // as handled.
        if (message != NobodyThere)
            HubletTopics.Announce(message, static (HubletIChatUserTypingResponse typing) =>
                new HubletIChatUserTypingEvent(typing)
            );
        return true;
    }

    private static void ReadPresence(LineFields fields)
    {
        var ids = fields.Next(" uid:");
        var isOnline = fields.Next(" online:") == "1";
        // Only plain digits are accepted: "12,x,34" gives two events, and an empty list gives
        // none.
        foreach (var id in ids.Split(','))
            if (long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var vrid))
                GameEventBus.Instance.Dispatch(new HubletPresenceEvent(new Vrid(vrid), isOnline));
    }
}
