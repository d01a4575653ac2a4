/*
 * Checks how published conversation messages become notifications, from the server's socket
 * through the client to the notifier's event.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Conversation;
using Brisko.Plenk.Services.Conversation.Hublet;

namespace Lexaloo.Tests.Services;

public sealed class ConversationNotifierTest : IDisposable
{
    private readonly HubletFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_happens_in_a_conversation_is_told_and_what_isnt_readable_is_left_out()
    {
        var heard = new List<ConversationNotification>();
        using var notifier = new HubletConversationNotifier(_game.Client);
        notifier.Notified += (_, notification) => heard.Add(notification);
        // The first message is no object and is dropped. The second wraps its data in an inner
        // "msg", the third doesn't and has neither actor nor timestamp. The blank line at the end
        // supplies the line break that completes the last message.
        _game
            .Establish()
            .Send(
                """
                ipub type:conversation msg:[1]
                ipub type:conversation msg:{"msg":{"conversationID":"12:34","type":"message","actor":"12","timestamp":1700000000}}
                ipub type:conversation msg:{"conversationID":"12:34","type":"like"}

                """
            );
        _game.Main.RunUntil(() => heard.Count == 2);
        Assert.Equal(("message", "12:34", new Pid(12)), (heard[0].Type, heard[0].ConversationId, heard[0].Sender));
        // 1,700,000,000 seconds after the start of 1970 are 22:13:20 UTC on 14 November 2023.
        Assert.Equal(new DateTime(2023, 11, 14, 22, 13, 20, DateTimeKind.Utc), heard[0].Time);
        Assert.Equal(default, heard[1].Sender);
    }
}
