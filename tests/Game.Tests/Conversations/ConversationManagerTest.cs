using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class ConversationManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly BadLine _line = new();
    private readonly ServiceSession _bensSession;
    private TestApp _app;
    private string _talk = "";
    private int _starts;

    public ConversationManagerTest()
    {
        _app = new TestApp(table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.AddPlayers();
            table.AddRemoteStorage();
            table.Add(root =>
            {
                _line.Service = root.Plenk.Get<IConversationService>();
                return new ConversationManager(
                    _line,
                    root.UserManager,
                    root.ConfigManager,
                    root.RemoteStorageManager,
                    null,
                    new Random(++_starts)
                );
            });
        });
        _app.Play();
        _bensSession = _app.Kit<ServiceClientBase>().Session!;
        _app = _app.Restart(onNewDevice: true);
        Start();
        _talk = ConversationUtils.GetConversationId(_bensSession.PlayerId, _app.Get<LoginManager>().Pid);
    }

    private ConversationManager Talks => _app.Get<ConversationManager>();

    private string[] Shown =>
        [.. Talks.GetConversationFromId(_talk)?.GetConversationMessages().Select(message => message.Text!) ?? []];

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Every_message_is_there_once_and_in_its_place_whatever_gets_lost()
    {
        var chance = new Random(3);
        var anns = new List<string>();
        for (var i = 0; i < 150; i++)
        {
            _line.Lost = () => (Loss)Math.Max(0, chance.Next(6) - 3);
            if (chance.Next(2) == 0)
            {
                anns.Add($"ann {i}");
                Talks.SendNewMessage(_talk, $"ann {i}", MessageType.Plaintext);
            }
            else
                WriteAsBen($"ben {i}", isHeard: chance.Next(3) > 0);
            _app.Run(seconds: chance.NextDouble());
            if (chance.Next(20) == 0)
            {
                _app = _app.Restart();
                Start();
            }
        }
        _line.Lost = () => Loss.Nothing;
        Settle();
        Assert.True(_app.Wait(Talks.FetchLatestMessages(_talk)));
        while (Talks.GetConversationFromId(_talk)!.HasOlderMessages)
            Assert.True(_app.Wait(Talks.FetchOldMessages(_talk)));

        var stored = _app.Wait(_line.Service.Get(_talk, new())).ResponseValue!.Messages!;
        Assert.Equal(stored.OrderBy(one => one.Key).Select(one => one.Value.Text), Shown);
        Assert.Equal(150, Shown.Length);
        Assert.Equal(anns, Shown.Where(text => text.StartsWith("ann")));
    }

    [Fact]
    public void Unread_messages_are_counted_until_they_are_read_and_hidden_ones_stay_hidden()
    {
        WriteAsBen("one", isHeard: true);
        WriteAsBen("two", isHeard: true);
        Assert.Equal(2, Talks.GetUnreadChatCountForUser(_bensSession.PlayerId));
        _line.Lost = () => Loss.Request;
        Wait(Talks.MarkConversationRead(_talk));
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(_bensSession.PlayerId));
        _line.Lost = () => Loss.Nothing;
        _app = _app.Restart();
        Start();
        _app.Wait(Talks.FetchLatestMessages(_talk));
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(_bensSession.PlayerId));

        Talks.DeleteMessages(Talks.GetConversationFromId(_talk)!);
        _line.Lost = () => Loss.Request;
        Talks.SendNewMessage(_talk, "three", MessageType.Plaintext);
        Assert.Equal(["three"], Shown);
        _line.Lost = () => Loss.Nothing;
        Settle();
        Assert.Equal(["three"], Shown);
    }

    [Fact]
    public void An_open_talk_is_asked_for_news_while_nobody_tells_them()
    {
        var polling = Talks.Poll(_talk);
        WriteAsBen("one", isHeard: false);
        _app.Run(seconds: 3.1);
        _app.Until(() => Shown is ["one"]);
        polling.Dispose();
        WriteAsBen("two", isHeard: false);
        _app.Run(seconds: 10);
        Assert.Equal(["one"], Shown);
    }

    [Fact]
    public void A_message_that_can_never_be_taken_is_dropped()
    {
        Talks.SendNewMessage(_talk, new string('a', 501), MessageType.Plaintext);
        Talks.SendNewMessage(_talk, "short", MessageType.Plaintext);
        Settle();
        Assert.Equal(["short"], Shown);
    }

    [Fact]
    public void A_muted_player_is_heard_again_later()
    {
        Assert.True(_app.Wait(Talks.MuteConversation(_bensSession.PlayerId)));
        WriteAsBen("one", isHeard: false);
        Assert.Empty(Shown);
        Assert.True(_app.Wait(Talks.UnMuteConversation(_bensSession.PlayerId)));
        Assert.Equal(["one"], Shown);
    }

    [Fact]
    public void Typing_shows_until_a_message_comes_or_nothing_more_is_heard()
    {
        var changes = 0;
        var heard = new Heard<ConversationTypingStatusUpdatedEvent>(_ => changes++);
        Type(_talk, isTyping: true);
        Type("7:8", isTyping: true);
        Assert.Equal(0, changes);
        WriteAsBen("one", isHeard: true);
        var talk = Talks.GetConversationFromId(_talk)!;
        Type(_talk, isTyping: true);
        Assert.True(talk.IsPartnerTyping);
        _app.Run(seconds: 3);
        Type(_talk, isTyping: true);
        _app.Run(seconds: 3);
        Assert.True(talk.IsPartnerTyping);
        _app.Run(seconds: 3);
        _app.Until(() => !talk.IsPartnerTyping);
        Type(_talk, isTyping: true);
        WriteAsBen("two", isHeard: true);
        Assert.Equal((false, 4), (talk.IsPartnerTyping, changes));
        GC.KeepAlive(heard);

        static void Type(string id, bool isTyping) =>
            GameEventBus.Instance.Dispatch(
                new HubletIChatUserTypingEvent(new(HubletCommandIChatType.UserIsTyping, id, isTyping))
            );
    }

    [Fact]
    public void Whoever_writes_or_agrees_takes_part()
    {
        WriteAsBen("one", isHeard: true);
        var talk = Talks.GetConversationFromId(_talk)!;
        Assert.False(Talks.IsOptedIn(talk));
        Talks.UpdateConversationOptIn(_talk, true);
        Assert.True(Talks.IsOptedIn(talk));
        Talks.UpdateConversationOptIn(_talk, false);
        Talks.SendNewMessage(_talk, "two", MessageType.Plaintext);
        Assert.True(Talks.IsOptedIn(talk));
    }

    private void Start()
    {
        _ = Talks;
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value && Talks.IsInitialized.Value);
    }

    private void Settle() =>
        _app.Until(() =>
        {
            _app.Skip(TimeSpan.FromSeconds(1));
            return !Talks.HasSomethingToSend;
        });

    private void Wait(Task task) => _app.Until(() => task.IsCompleted);

    private void WriteAsBen(string text, bool isHeard)
    {
        using var client = new ServiceClient(
            _app.Kit<WebClientBase>(),
            _app.Kit<ServicesSettings>(),
            _app.Kit<DeviceInfoBase>()
        );
        client.SetSession(_bensSession);
        var meta = new ConversationMessageMeta { Type = new(MessageType.Plaintext), Uid = text };
        var (id, stored) = _app.Wait(new ConversationService(client).Message(_talk, text, "", meta))
            .ResponseValue!.Messages!.Single();
        if (isHeard)
            GameEventBus.Instance.Dispatch(
                new ConversationMessageReceivedHubletEvent(
                    new()
                    {
                        ConversationId = _talk,
                        MessageId = id,
                        Pid = stored.Pid,
                        Text = text,
                        Meta = meta,
                    }
                )
            );
    }
}
