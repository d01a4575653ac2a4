using Brisko.Core.Util;
using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public sealed class HubletSessionTest : IDisposable
{
    private readonly HubletFixture _game = new();

    private HubletClientBase Client => _game.Client;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_logs_in_and_out()
    {
        SessionEstablishedEventArgs? session = null;
        Client.SessionEstablished += (_, e) => session = e;

        Assert.True(_game.Login());
        var peer = _game.Accept();
        Assert.Equal("5 session access_token:nat|47|app7|t0p-s3cret cid:3", _game.Hear(peer));
        Assert.False(Client.IsAuthenticated());
        peer.Send("session gid:7 uid:42 prior_sessions_closed:1\n");
        _game.Main.RunUntil(Client.IsAuthenticated);

        Assert.Equal((7, new Pid(42), true), (session!.AppId, session.PlayerId, session.PriorSessionClosed));
        Assert.Equal(["Connecting", "Connected", "session of 42"], _game.Happened);

        Client.Disconnect();
        _game.Main.RunUntil(peer.IsLeft);
        Assert.Equal(["Disconnecting", "Disconnected"], _game.Happened);
        _game.Wait(seconds: 3600);
        Assert.Empty(_game.Happened);
    }

    [Theory]
    [InlineData("", "app7")]
    [InlineData("token", "")]
    public void Nobody_logs_in_without_credentials(string token, string app)
    {
        Assert.False(Client.EstablishSession(token, Snid.IrvoGameAccount, app));
        Assert.Empty(_game.Happened);
    }

    [Fact]
    public void Another_player_may_log_in_as_soon_as_the_first_is_out()
    {
        // From another thread the client hears of the first connection's end when the second is on its way.
        _game.Establish();
        var change = new Thread(() =>
        {
            Client.Disconnect();
            Client.EstablishSession("other", Snid.IrvoGameAccount, "app7");
        });
        change.Start();
        change.Join();

        var peer = _game.Accept();

        Assert.Equal("5 session access_token:nat|47|app7|other cid:3", _game.Hear(peer));
    }

    [Fact]
    public void An_attempt_given_up_does_not_end_the_next()
    {
        for (var attempt = 0; attempt < 20; attempt++)
        {
            _game.Login();
            Client.Disconnect();
        }
        _game.Login();

        _game.Main.RunUntil(Client.IsConnected);

        Assert.Equal(20, _game.Ends);
    }

    [Fact]
    public void Whoever_hears_of_the_session_may_end_it()
    {
        Client.SessionEstablished += (_, _) => Client.Disconnect();

        _game.Login();
        var peer = _game.Accept();
        peer.Send("session gid:7 uid:42\n");
        _game.Main.RunUntil(peer.IsLeft);

        Assert.False(Client.IsConnected());
    }

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1100)]
    [InlineData(1103)]
    public void A_refused_player_is_told_and_not_sent_again(int code)
    {
        _game.Login();
        var peer = _game.Accept();

        peer.Send(
            $$"""isys error:{"cmd":"session","errorCode":{{code}},"errorMessage":"no {{HubletFixture.Token}}","payload":"p"}"""
                + "\n"
        );
        _game.Main.RunUntil(peer.IsLeft);
        _game.Wait(seconds: 3600);

        Assert.Equal(
            [
                "Connecting",
                "Connected",
                "Disconnecting",
                "Disconnected",
                $"failed: code={(ErrorCode)code} message=\"no [Redacted]\" payload=\"p\"",
            ],
            _game.Happened
        );
    }

    [Fact]
    public void Whoever_got_another_token_before_the_old_one_was_refused_is_sent_again()
    {
        _game.Login();
        var peer = _game.Accept();
        _game.Hear(peer);
        Client.EstablishSession("renewed", Snid.IrvoGameAccount, "app7");
        peer.Send("""isys close:1 error:{"cmd":"session","errorCode":1100}""" + "\n");
        _game.Main.RunUntil(peer.IsLeft);
        Assert.Equal("5 session access_token:nat|47|app7|renewed cid:3", _game.Hear(_game.Accept()));
    }

    [Fact]
    public void A_session_is_asked_for_ten_times_more()
    {
        _game.Login();
        var peer = _game.Accept();

        for (var request = 0; request < 11; request++)
        {
            Assert.StartsWith("5 session ", _game.Hear(peer));
            peer.Send("""isys error:{"errorCode":"401"}""" + "\n");
        }
        _game.Main.RunUntil(peer.IsLeft);

        Assert.Equal(
            "failed: code=CreateSessionMaxAttempsReached message=\"Reached max number of attempts to create a session\"",
            _game.Happened[^1]
        );
    }

    [Theory]
    [InlineData("isys close:1 error:{\"errorCode\":401}\n", true)]
    [InlineData("Connection: close\n", true)]
    [InlineData("isys close:1 error:{\"errorCode\":9}\n", false)]
    [InlineData("isys close_without_reconnect=1 error:{\"errorCode\":1202}\n", false)]
    public void A_server_that_closes_says_whether_to_come_back(string line, bool comesBack)
    {
        var peer = _game.Establish();

        peer.Send(line);
        _game.Main.RunUntil(peer.IsLeft);
        _game.Main.RunFrame();

        Assert.Equal(comesBack, _game.Happened.SkipWhile(news => news != "Disconnected").Contains("Connecting"));
    }

    [Theory]
    [InlineData("isys error:{\"errorCode\":1201,\"cmd\":\"session\"}\n")]
    [InlineData("isys close:1 error:?\n")]
    [InlineData("isys\n")]
    [InlineData("session gid:seven uid:42\n")]
    [InlineData("ipub type:nobody msg:\n")]
    [InlineData("\n")]
    public void Strange_lines_change_nothing(string line)
    {
        _game.Login();
        var peer = _game.Accept();

        peer.Send(line);
        _game.Confirm(peer);

        Assert.Equal(["Connecting", "Connected", "session of 42"], _game.Happened);
    }

    [Fact]
    public void Lines_are_sent_only_over_a_connection()
    {
        Assert.Equal(ErrorCode.TransportStateIncorrect, Client.SendHubletMessage("early").ErrorValue?.Code);

        var peer = _game.Establish();
        Assert.True(Client.SendHubletMessage("5 friendlist 1,2").IsSuccessful);
        Assert.True(Client.SendHubletMessage("5 ochat ça va").IsSuccessful);
        Assert.Equal("5 friendlist 1,2", _game.Hear(peer));
        Assert.Equal("5 ochat ça va", _game.Hear(peer));

        Client.Dispose();
        _game.Main.RunUntil(peer.IsLeft);
        Assert.Equal(ErrorCode.ClientDisposed, Client.SendHubletMessage("late").ErrorValue?.Code);
        Assert.False(_game.Login());
        Assert.False(Client.IsConnected());
    }
}
