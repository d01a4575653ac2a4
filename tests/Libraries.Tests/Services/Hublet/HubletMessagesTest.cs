using System.Text;
using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public sealed class HubletMessagesTest : IDisposable
{
    private readonly HubletFixture game = new();
    private readonly List<string> heard = [];

    private HubletClientBase Client => game.Client;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Messages_reach_the_handler_of_their_service_whole_and_in_order()
    {
        Client.SetHandler("chat", message => heard.Add($"chat {message}"));
        Client.SetHandler("hqx|game", message => heard.Add($"game {message}"));
        Client.SetHandler("chat", message => heard.Add($"second {message}"));
        var peer = game.Establish();

        foreach (var letter in Encoding.UTF8.GetBytes("ipub id:3 type:chat msg:ça type:x va\n"))
        {
            peer.Send([letter]);
            game.Main.RunFrame();
        }
        peer.Send("ipub type:nobody msg:lost\nipub type:hqx|game msg:{}\nipub type:chat msg:\n");
        game.Main.RunUntil(() => heard.Count == 3);

        Assert.Equal(["chat ça type:x va", "game {}", "chat "], heard);
    }

    [Fact]
    public void A_handler_that_fails_costs_its_message_alone()
    {
        Client.RawMessageReceived += _ => throw new InvalidOperationException("on purpose");
        Client.SetHandler("chat", _ => throw new InvalidOperationException("on purpose"));
        Client.SetHandler("game", heard.Add);
        var peer = game.Establish();

        peer.Send("ipub type:chat msg:a\nipub type:game msg:b\n");
        game.Main.RunUntil(() => heard.Count == 1);

        Assert.True(Client.IsAuthenticated());
    }

    [Fact]
    public void A_removed_handler_makes_room_for_another()
    {
        Client.SetHandler("chat", message => heard.Add($"first {message}"));
        Client.RemoveHandler("chat");
        Client.SetHandler("chat", heard.Add);

        game.Establish().Send("ipub type:chat msg:a\n");
        game.Main.RunUntil(() => heard.Count == 1);

        Assert.Equal(["a"], heard);
    }

    [Fact]
    public void Lines_that_the_client_does_not_know_are_offered_until_somebody_takes_them()
    {
        Client.SetUnexpectedMessageHandler("once", line =>
        {
            heard.Add($"once {line}");
            Client.RemoveUnexpectedMessageHandler("once");
            return false;
        });
        Client.SetUnexpectedMessageHandler("presence", line =>
        {
            heard.Add(line);
            return true;
        });
        Client.SetUnexpectedMessageHandler("late", _ => throw new InvalidOperationException("on purpose"));

        game.Establish().Send("pres uid:1 online:1\npong\r\n");
        game.Main.RunUntil(() => heard.Count == 3);

        Assert.Equal(["once pres uid:1 online:1", "pres uid:1 online:1", "pong\r"], heard);
    }

    [Fact]
    public void A_handler_that_ends_the_connection_hears_no_more_of_it()
    {
        Client.SetHandler("chat", message =>
        {
            heard.Add(message);
            Client.Disconnect();
        });
        var peer = game.Establish();

        peer.Send("ipub type:chat msg:a\nipub type:chat msg:b\n");
        game.Main.RunUntil(peer.IsLeft);

        Assert.Equal(["a"], heard);
    }
}
