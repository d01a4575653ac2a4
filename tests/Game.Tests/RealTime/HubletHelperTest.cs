/*
 * Tests HubletHelper against a scripted line: what it hears becomes events, and what the app wants
 * to say becomes lines of text. LogIn puts a session into the service client, and the helper
 * follows that session's player and token. ScriptedHublet stands for the other end: Say brings a
 * line in, LetIn accepts the login, and Said collects what was sent. The order matters, as the
 * same call can send something or nothing depending on whether the line is let in.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class HubletHelperTest : IDisposable
{
    private readonly ScriptedHublet _hublet = new();
    private readonly TestApp _app = new(static table => table.AddRealTime());
    private readonly HubletHelper _helper;

    public HubletHelperTest() => _helper = new HubletHelper(_app.Kit<ServiceClientBase>(), _hublet);

    public void Dispose()
    {
        _helper.Dispose();
        _app.Dispose();
    }

    /// <summary>
    /// The texts after the line are the events it must raise, in order, and a line without any must
    /// raise none. Broken JSON, unknown types and cut-off lines are passed over, and a bad id in a
    /// list drops only itself: "11,x,22" still gives 11 and 22. A moveAdd without data is heard
    /// with an empty move id.
    /// </summary>
    [Theory]
    [InlineData("""ipub type:hqx|lxo-game-message msg:{"event":"moveAdd","data":{"move":{"id":5}}}""", "moveAdd 5")]
    [InlineData("""ipub type:hqx|lxo-game-message msg:{"event":"moveAdd"}""", "moveAdd ")]
    [InlineData("ipub type:hqx|lxo-game-message msg:null")]
    [InlineData("""ipub type:hqx|lxo-game-message msg:{"event":"moveA""")]
    [InlineData("ipub type:hqx|nobody-knows msg:{}")]
    [InlineData("ipub")]
    [InlineData("""ipub type:conversation msg:{"text":"Hi there","vrid":3}""", "Hi there")]
    [InlineData("pres uid:11,22 online:1", "11 True", "22 True")]
    [InlineData("pres uid:11,x,22 online:0", "11 False", "22 False")]
    [InlineData("pres ")]
    [InlineData("""ichat  1 2 {"type":"user_is_typing","is_typing":true}""", "UserIsTyping True")]
    [InlineData("""ichat from:1 to:2 {"type":"user_is_typing","is_typing":true}""", "UserIsTyping True")]
    [InlineData("ichat from:1 to:2 [User is not online right now.]")]
    [InlineData("ichat from:1")]
    public void Lines_become_events(string line, params string[] events)
    {
        using var log = new RecordedLog();
        var heard = new List<string>();
        object[] subscribers =
        [
            new Heard<GameMessageReceivedHubletEvent>(e =>
                heard.Add($"{e.Message.GameEvent} {e.Message.Data?.Move?.Id}")
            ),
            new Heard<HubletPresenceEvent>(e => heard.Add($"{e.Vrid} {e.IsOnline}")),
            new Heard<HubletIChatUserTypingEvent>(e => heard.Add($"{e.Typing.Type} {e.Typing.IsTyping}")),
            new Heard<ConversationMessageReceivedHubletEvent>(e => heard.Add(e.Message.Text!)),
        ];
        _hublet.Say(line);
        // Nothing else here holds the subscribers, so without this they could be collected before
        // the line is handled, and events would be missed.
        GC.KeepAlive(subscribers);
        Assert.Equal((IEnumerable<string>)events, heard);
    }

    [Fact]
    public void The_connection_follows_whoever_is_logged_in()
    {
        var session = LogIn(new Pid(42));
        _helper.EstablishNewSessionIfNecessary();
        _hublet.LetIn(new Pid(42));
        _helper.EstablishNewSessionIfNecessary();
        // The line already belongs to the player who is logged in, so asking again says nothing.
        Assert.Empty(_hublet.Said);

        session.SetPlayerId(new Pid(43));
        _helper.EstablishNewSessionIfNecessary();
        // For another player the old line is ended before the new login is sent; the other way
        // round, the farewell would hit the new one.
        Assert.Equal(["bye", "login token"], _hublet.Said);
        Assert.True(_helper.IsConnectedAndLogin.Value);
    }

    /// <summary>Nor does a banned player's line, which is never let in, keep the next one from his.</summary>
    [Fact]
    public void Nobody_has_a_line_between_two_players()
    {
        var session = LogIn(new Pid(42));
        _helper.Leave();
        // The title screen has an account too.
        session.SetToken("title", DateTime.MaxValue);
        // After Leave a new token alone opens no line. Only the next call to
        // EstablishNewSessionIfNecessary logs in, with the token that is current by then.
        Assert.Equal(["bye"], _hublet.Said);

        _helper.EstablishNewSessionIfNecessary();
        Assert.Equal("login title", _hublet.Said[^1]);
    }

    [Fact]
    public void The_connection_gets_the_next_token_when_one_has_run_out()
    {
        var session = LogIn(new Pid(42));
        _hublet.LetIn(new Pid(42));
        // The line is in use, so the new token is sent at once, without a call to the helper.
        session.SetToken("next", DateTime.MaxValue);
        Assert.Equal(["login next"], _hublet.Said);
    }

    [Fact]
    public void The_app_speaks_in_lines()
    {
        // Sent before the line is let in, this list is dropped and not kept for later, which is
        // why the 3 is missing below. The empty list makes no line either.
        _helper.SendFriendList([new Vrid(3)]);
        _hublet.LetIn(new Pid(42));
        _helper.SendFriendList([]);
        _helper.SendFriendList([new Vrid(1), new Vrid(2)]);
        _helper.SendOchatUserTypingMessage(42, new(HubletCommandIChatType.UserIsTyping, "c", true));
        Assert.Equal(
            [
                "5 friendlist add:1,2",
                """5 ochat to:42 msg:{"type":"user_is_typing","conversation_id":"c","is_typing":true}""",
            ],
            _hublet.Said
        );
    }

    [Fact]
    public void Many_friends_take_several_lines()
    {
        _hublet.LetIn(new Pid(42));
        _helper.SendFriendList([.. Enumerable.Range(1, FriendLine.MostFriends + 1).Select(static id => new Vrid(id))]);
        // One friend too many starts a second line. There is no comma before the first id, so the
        // number of parts is the number of friends in each line.
        Assert.Equal([FriendLine.MostFriends, 1], _hublet.Said.Select(static line => line.Split(',').Length));
    }

    /// <summary>
    /// Player and token are set before the client gets the session, so the helper never sees it
    /// half filled. It is returned so that a test can change either of them later.
    /// </summary>
    private ServiceSession LogIn(Pid player)
    {
        var session = new ServiceSession(null, player.ToVrid(), default, default, null);
        session.SetPlayerId(player);
        session.SetToken("token", DateTime.MaxValue);
        _app.Kit<ServiceClientBase>().SetSession(session);
        return session;
    }
}
