using System.Text;
using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public sealed class HubletMessagesTest : IDisposable
{
    private readonly HubletFixture _game = new();
    private readonly List<string> _heard = [];

    private HubletClientBase Client => _game.Client;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Messages_reach_the_handler_of_their_service_whole_and_in_order()
    {
        Client.SetHandler("chat", message => _heard.Add($"chat {message}"));
        Client.SetHandler("hqx|game", message => _heard.Add($"game {message}"));
        Client.SetHandler("chat", message => _heard.Add($"second {message}"));
        var peer = _game.Establish();

        foreach (var letter in Encoding.UTF8.GetBytes("ipub id:3 type:chat msg:ça type:x va\n"))
        {
            peer.Send([letter]);
            _game.Main.RunFrame();
        }
        peer.Send("ipub type:nobody msg:lost\nipub type:hqx|game msg:{}\nipub type:chat msg:\n");
        _game.Main.RunUntil(() => _heard.Count == 3);

        Assert.Equal(["chat ça type:x va", "game {}", "chat "], _heard);
    }

    [Fact]
    public void A_handler_that_fails_costs_its_message_alone()
    {
        Client.RawMessageReceived += _ => throw new InvalidOperationException("on purpose");
        Client.SetHandler("chat", _ => throw new InvalidOperationException("on purpose"));
        Client.SetHandler("game", _heard.Add);
        var peer = _game.Establish();

        peer.Send("ipub type:chat msg:a\nipub type:game msg:b\n");
        _game.Main.RunUntil(() => _heard.Count == 1);

        Assert.True(Client.IsAuthenticated());
    }

    [Fact]
    public void A_removed_handler_makes_room_for_another()
    {
        Client.SetHandler("chat", message => _heard.Add($"first {message}"));
        Client.RemoveHandler("chat");
        Client.SetHandler("chat", _heard.Add);

        _game.Establish().Send("ipub type:chat msg:a\n");
        _game.Main.RunUntil(() => _heard.Count == 1);

        Assert.Equal(["a"], _heard);
    }

    [Fact]
    public void Lines_that_the_client_does_not_know_are_offered_until_somebody_takes_them()
    {
        Client.SetUnexpectedMessageHandler("once", line =>
        {
            _heard.Add($"once {line}");
            Client.RemoveUnexpectedMessageHandler("once");
            return false;
        });
        Client.SetUnexpectedMessageHandler("presence", line =>
        {
            _heard.Add(line);
            return true;
        });
        Client.SetUnexpectedMessageHandler("late", _ => throw new InvalidOperationException("on purpose"));

        _game.Establish().Send("pres uid:1 online:1\npong\r\n");
        _game.Main.RunUntil(() => _heard.Count == 3);

        Assert.Equal(["once pres uid:1 online:1", "pres uid:1 online:1", "pong\r"], _heard);
    }

    [Fact]
    public void A_handler_that_ends_the_connection_hears_no_more_of_it()
    {
        Client.SetHandler("chat", message =>
        {
            _heard.Add(message);
            Client.Disconnect();
        });
        var peer = _game.Establish();

        peer.Send("ipub type:chat msg:a\nipub type:chat msg:b\n");
        _game.Main.RunUntil(peer.IsLeft);

        Assert.Equal(["a"], _heard);
    }
}
