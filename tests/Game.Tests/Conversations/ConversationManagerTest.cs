/*
 * Checks that ConversationManager keeps talks complete, in order and in step with the back end
 * when calls get lost, the app is killed or players block and mute each other. The manager talks
 * through a LossyConversationService, whose Lost function decides for a call whether its request,
 * its answer or nothing disappears. Of the two players one holds _app, while _partner keeps the
 * device and session of the other, and SwitchPlayers exchanges them. WriteAsPartner writes to the
 * back end past the lossy line; Stored reads what the back end has, and Shown what the current
 * player sees. After a restart Start has to run before a test goes on.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Game;

public sealed class ConversationManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    /// <summary>
    /// Lives through restarts, so loss settings and held answers stay in force; the factory below
    /// gives it the service of the new app.
    /// </summary>
    private readonly LossyConversationService _line = new();
    private readonly HqxId _ben;
    private TestApp _app;
    private (TestApp Device, ServiceSession Session) _partner;
    private string _talk = "";
    /// <summary>
    /// Gives each start another seed, so a restarted manager doesn't repeat the random numbers of
    /// the one before, yet a test run can be repeated.
    /// </summary>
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
                _line.Service = new ConversationService(root.Plenk.Get<ServiceClientBase>());
                return new ConversationManager(
                    _line,
                    root.UserManager,
                    root.ConfigManager,
                    root.RemoteStorageManager,
                    null,
                    new Random(++_starts),
                    root.IsOnline
                );
            });
        });
        _ben = _app.Play();
        // Has to come before the restart, since Session reads the current _app. The player kept
        // here is _ben; the new device then brings in the second player.
        _partner = (_app, Session);
        _app = _app.Restart(onNewDevice: true);
        Start();
        // The id is made from both players' ids, so it can be formed once the second one has
        // logged in.
        _talk = ConversationUtils.GetConversationId(Partner, _app.Get<LoginManager>().Pid);
    }

    private Pid Me => Session.PlayerId;

    private Pid Partner => _partner.Session.PlayerId;

    private ServiceSession Session => _app.Kit<ServiceClientBase>().Session!;

    private ConversationManager Talks => _app.Get<ConversationManager>();

    /// <summary>
    /// Gives an empty list while the player has no such talk, so that tests can compare without a
    /// check for null.
    /// </summary>
    private string[] Shown =>
        [.. Talks.GetConversationFromId(_talk)?.GetConversationMessages().Select(message => message.Text!) ?? []];

    public void Dispose()
    {
        // The app is closed first, so that the log still takes what it writes while closing.
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Every_message_is_there_once_and_in_its_place_whatever_gets_lost() => Talk(messages: 150);

    /// <summary>Takes up to half an hour.</summary>
    [Fact(Explicit = true)]
    public void That_holds_for_very_long_talks() => Talk(messages: 100_000);

    [Fact]
    public void Whoever_wakes_his_device_after_a_week_mutes_somebody_at_once()
    {
        // Nothing runs between this jump of the clock and the wish to mute, so that single call
        // has to cope with whatever has expired in eight days.
        _app.Clock.Advance(TimeSpan.FromDays(8));
        Assert.True(_app.Wait(Talks.MuteConversation(Partner)));
    }

    private void Talk(int messages)
    {
        // One fixed seed drives losses, senders, pauses and restarts, so a run that fails can be
        // repeated.
        var chance = new Random(3);
        var written = new Dictionary<Pid, List<string>> { [Me] = [], [Partner] = [] };
        for (var i = 0; i < messages; i++)
        {
            // Next(6) - 3 gives -3 to 2 and Max lifts the negative ones to 0, so four draws in six
            // give value 0 and one each gives 1 and 2. It is drawn anew whenever the line asks.
            _line.Lost = () => (Loss)Math.Max(0, chance.Next(6) - 3);
            if (chance.Next(3) > 0)
            {
                // The writer's id begins the text, which lets the final check pick out each
                // player's messages and compare their order. After a switch Me is the other
                // player, so both lists fill up.
                written[Me].Add($"{Me} {i}");
                Talks.SendNewMessage(_talk, $"{Me} {i}", MessageType.Plaintext);
            }
            else
                WriteAsPartner($"elsewhere {i}", isHeard: chance.Next(3) > 0);
            _app.Run(seconds: 0.02 + chance.NextDouble());
            if (chance.Next(20) == 0)
                Talks.MarkConversationRead(_talk);
            if (chance.Next(20) == 0)
                Kill();
            if (chance.Next(20) == 0)
                SwitchPlayers();
        }
        _line.Lost = () => Loss.Nothing;
        // Each device may still have messages of its own to send, so both players get their turn
        // on a sound line. Two switches lead back to the player who began.
        for (var player = 0; player < 2; player++)
        {
            Settle();
            SwitchPlayers();
        }
        var stored = Stored();
        // The total shows that nothing was lost or stored twice, including the partner's messages
        // from elsewhere, which are in neither list.
        Assert.Equal(messages, stored.Count);
        foreach (var (player, texts) in written)
            Assert.Equal(texts, stored.Where(text => text.StartsWith($"{player} ")));
        for (var player = 0; player < 2; player++)
        {
            Assert.True(_app.Wait(Talks.FetchLatestMessages(_talk)));
            // Pages back to the beginning, since the latest messages alone may not reach it. Each
            // player must then see exactly what the back end holds, in the same order.
            while (Talks.GetConversationFromId(_talk)!.HasOlderMessages)
                Assert.True(_app.Wait(Talks.FetchOldMessages(_talk)));
            Assert.Equal(stored, Shown);
            SwitchPlayers();
        }
    }

    [Fact]
    public void Unread_messages_are_counted_until_they_are_read_and_hidden_ones_stay_hidden()
    {
        WriteAsPartner("one", isHeard: true);
        WriteAsPartner("two", isHeard: true);
        Assert.Equal(2, Talks.GetUnreadChatCountForUser(Partner));
        // The back end doesn't learn that the talk was read, yet the count must drop at once and
        // stay 0 after the restart and the fetch below.
        _line.Lost = () => Loss.Request;
        Wait(Talks.MarkConversationRead(_talk));
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(Partner));
        _line.Lost = () => Loss.Nothing;
        Restart();
        _app.Wait(Talks.FetchLatestMessages(_talk));
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(Partner));

        Talks.DeleteMessages(Talks.GetConversationFromId(_talk)!);
        // The new message can't get through yet and must show all the same. Once it is sent, the
        // two deleted ones may not come back with it.
        _line.Lost = () => Loss.Request;
        Talks.SendNewMessage(_talk, "three", MessageType.Plaintext);
        Assert.Equal(["three"], Shown);
        _line.Lost = () => Loss.Nothing;
        Settle();
        Assert.Equal(["three"], Shown);
    }

    [Fact]
    public void What_was_read_on_another_device_is_new_no_more_unless_something_has_come_since()
    {
        WriteAsPartner("one", isHeard: true);
        WriteAsPartner("two", isHeard: true);
        // Reading up to message 1 leaves the newer message 2 open, and the count stays at 2
        // instead of falling to 1. It is cleared when the last message is covered.
        Read(1);
        Assert.Equal(2, Talks.GetUnreadChatCountForUser(Partner));
        Read(2);
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(Partner));

        void Read(long last) => GameEventBus.Instance.Dispatch(new ConversationReadHubletEvent(new(_talk, last)));
    }

    [Fact]
    public void A_log_out_brings_nothing_back_that_was_deleted_and_loses_nothing_said_to_a_computer_opponent()
    {
        var (users, opponent) = (_app.Get<UserManager>(), new HqxId(1001));
        // The opponent's account id is needed for the id of the talk, so the user has to be loaded
        // first.
        Wait(users.FetchUsersAndProfilesByHqxIds(UserGroup.CurrentOpponents, [opponent]));
        var computer = ConversationUtils.GetConversationId(Me, users.GetUser(opponent)!.BriskoAccountId);
        WriteAsPartner("one", isHeard: true);
        Talks.DeleteMessages(Talks.GetConversationFromId(_talk)!);
        foreach (var text in (string[])["Hello", "Good game"])
            Talks.SendNewMessage(computer, text, MessageType.Plaintext);
        _app.Run(seconds: 10);
        // The talk with the computer opponent must be back after the log out, so the remote
        // storage has to send all it holds before that.
        _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);

        _app.Wait(_app.Get<LoginManager>().Logout());
        Start();
        _app.Until(() => Talks.GetConversationFromId(computer) is not null);
        _app.Wait(Talks.FetchLatestMessages(_talk));
        // The back end still has "one", but a fetch after the new log-in must not bring the
        // deleted message back.
        Assert.Empty(Shown);
        Assert.Equal(
            ["Hello", "Good game"],
            Talks.GetConversationFromId(computer)!.GetConversationMessages().Select(static message => message.Text)
        );
        Assert.False(Talks.HasSomethingToSend);
    }

    [Fact]
    public void An_open_talk_is_asked_for_news_while_nobody_tells_them()
    {
        var polling = Talks.Poll(_talk);
        WriteAsPartner("one", isHeard: false);
        // No event was sent for "one", so it can appear only because the open talk is polled.
        // After polling is disposed, ten seconds pass without "two" being noticed.
        _app.Run(seconds: 3.1);
        _app.Until(() => Shown is ["one"]);
        polling.Dispose();
        WriteAsPartner("two", isHeard: false);
        _app.Run(seconds: 10);
        Assert.Equal(["one"], Shown);
    }

    [Fact]
    public void A_message_that_can_never_be_taken_is_marked_and_holds_up_no_other()
    {
        // A text of 501 characters is refused. It moves to the refused messages instead of being
        // tried again, otherwise "short" would wait behind it and Settle would not end.
        var longest = Talks.SendNewMessage(_talk, new string('a', 501), MessageType.Plaintext);
        Talks.SendNewMessage(_talk, "short", MessageType.Plaintext);
        Settle();
        Assert.Equal(["short"], Stored());
        Assert.Equal([longest], Talks.GetConversationFromId(_talk)!.RefusedMessages);
    }

    [Fact]
    public void What_comes_with_an_old_token_goes_out_again_with_a_new_one()
    {
        // Expires the tokens on the back end's side while the app goes on using its own. The next
        // message therefore needs a new token and a second try.
        _app.Backend.Do(static call => call.Data.Run($"update tokens set expires = 0"));
        Talks.SendNewMessage(_talk, "Hello again", MessageType.Plaintext);
        Settle();
        Assert.Equal(["Hello again"], Stored());
    }

    [Fact]
    public void Nothing_passes_between_players_of_whom_one_has_blocked_the_other()
    {
        Talks.SendNewMessage(_talk, "before", MessageType.Plaintext);
        Settle();
        var block = JsonConvert.SerializeObject(new { hqx_users = new[] { new { hqx_id = _ben.Value } } });
        // The current player blocks the partner, and the block then works both ways: neither
        // "after" nor the partner's "answer" is stored.
        _app.Wait(_app.Kit<ServiceClientBase>().RequestString("networkaccount/block", WebMethod.Post, block));
        Talks.SendNewMessage(_talk, "after", MessageType.Plaintext);
        Settle();
        Assert.Equal(["before", "after"], Shown);
        Assert.Equal("after", Assert.Single(Talks.GetConversationFromId(_talk)!.RefusedMessages).Text);
        // Deleting also clears the refused message from view, while the back end keeps "before".
        Talks.DeleteMessages(Talks.GetConversationFromId(_talk)!);
        Assert.Empty(Shown);
        Assert.Equal(["before"], Stored());
        SwitchPlayers();
        Talks.SendNewMessage(_talk, "answer", MessageType.Plaintext);
        Settle();
        Assert.Equal(["before"], Stored());
    }

    [Fact]
    public void A_muted_player_is_heard_again_later()
    {
        Assert.True(_app.Wait(Talks.MuteConversation(Partner)));
        WriteAsPartner("one", isHeard: false);
        Assert.Empty(Shown);
        Assert.True(_app.Wait(Talks.UnMuteConversation(Partner)));
        // No fetch is called here, so unmuting itself has to bring what was written in the
        // meantime.
        Assert.Equal(["one"], Shown);
    }

    [Theory]
    [InlineData(Loss.Request, false)]
    [InlineData(Loss.Answer, true)]
    public void Without_an_answer_the_back_end_says_who_is_muted(Loss loss, bool isMuted)
    {
        var asked = 0;
        // Just the first call suffers the loss, so the manager can then ask who is muted. A lost
        // request never reached the back end, which gives false; a lost answer means it was
        // carried out, which gives true.
        _line.Lost = () => asked++ == 0 ? loss : Loss.Nothing;
        Assert.Equal(isMuted, _app.Wait(Talks.MuteConversation(Partner)));
        Assert.Equal(isMuted, Talks.GetConversationFromId(_talk)!.IsMuted);
    }

    [Fact]
    public void Who_is_muted_is_asked_until_it_is_known()
    {
        var asked = 0;
        // The first three answers are lost, so muting reports false although the back end has done
        // it. The manager has to go on asking by itself until the fourth call gets through.
        _line.Lost = () => asked++ < 3 ? Loss.Answer : Loss.Nothing;
        Assert.False(_app.Wait(Talks.MuteConversation(Partner)));
        _app.Run(seconds: 30);
        _app.Until(() => Talks.GetConversationFromId(_talk)!.IsMuted);
    }

    /// <param name="isEarlier">The older answer comes before the one to his wish.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_muted_while_the_game_still_asks_who_is_stays_muted(bool isEarlier)
    {
        var (old, wish) = (new TaskCompletionSource(), new TaskCompletionSource());
        // Set before the restart, because the list of muted players is asked for when the manager
        // starts.
        _line.MutedHeld = old.Task;
        Restart();
        _app.Run(seconds: 1);
        _line.MutingHeld = wish.Task;
        var muting = Talks.MuteConversation(Partner);
        // Releases the two held answers in the chosen order, with a second before each. In both
        // orders the list that was asked for before the wish may not undo it.
        foreach (var answer in (TaskCompletionSource[])[isEarlier ? old : wish, isEarlier ? wish : old])
        {
            _app.Run(seconds: 1);
            answer.SetResult();
        }
        Assert.True(_app.Wait(muting));
        Wait(Talks.WhenKnown);
        Assert.True(Talks.GetConversationFromId(_talk)!.IsMuted);
    }

    [Fact]
    public void Who_was_muted_on_another_device_stays_muted()
    {
        // Goes to the service directly, past the manager, which therefore learns of it after the
        // restart, as it would from another device.
        _app.Wait(_line.Service.IgnoreUsers(Partner));
        Restart();
        WriteAsPartner("one", isHeard: false);
        Assert.True(_app.Wait(Talks.FetchLatestMessages(_talk)));
        Restart();
        Assert.Equal(0, Talks.GetUnreadChatCountForUser(Partner));
        Assert.Empty(Shown);
    }

    [Fact]
    public void Typing_shows_until_a_message_comes_or_nothing_more_is_heard()
    {
        var changes = 0;
        var heard = new Heard<ConversationTypingStatusUpdatedEvent>(_ => changes++);
        Type(_talk, isTyping: true);
        // The player has no such talk, nor has he the first one before its first message, so
        // neither report counts as a change.
        Type("7:8", isTyping: true);
        Assert.Equal(0, changes);
        WriteAsPartner("one", isHeard: true);
        var talk = Talks.GetConversationFromId(_talk)!;
        Type(_talk, isTyping: true);
        Assert.True(talk.IsPartnerTyping);
        _app.Run(seconds: 3);
        Type(_talk, isTyping: true);
        // Six seconds after the first report, but three after the latest, so the partner still
        // counts as typing: a new report starts the time again.
        _app.Run(seconds: 3);
        Assert.True(talk.IsPartnerTyping);
        _app.Run(seconds: 3);
        _app.Until(() => !talk.IsPartnerTyping);
        Type(_talk, isTyping: true);
        WriteAsPartner("two", isHeard: true);
        // The four changes are: typing, silence, typing again, and the end brought by the message
        // "two". The repeated report in between announces nothing.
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
        WriteAsPartner("one", isHeard: true);
        var talk = Talks.GetConversationFromId(_talk)!;
        Assert.False(Talks.IsOptedIn(talk));
        Talks.UpdateConversationOptIn(_talk, true);
        Assert.True(Talks.IsOptedIn(talk));
        Talks.UpdateConversationOptIn(_talk, false);
        Talks.SendNewMessage(_talk, "two", MessageType.Plaintext);
        Assert.True(Talks.IsOptedIn(talk));
        // A new model has the id and none of the messages, so the answer must not depend on what
        // this device has in the talk.
        Assert.True(Talks.IsOptedIn(new ConversationModel { ConvId = _talk }), "Another device doesn't know it.");
    }

    /// <summary>What the back end has of the talk.</summary>
    private List<string> Stored()
    {
        const int page = 1000;
        var texts = new List<string>();
        while (true)
        {
            // Message ids start at 1 and are read in blocks: 1 to 1000, then from the number of
            // texts read so far plus 1. An empty block ends the loop, and this fits as long as the
            // ids have no gaps.
            var range = new ConversationRange(texts.Count + 1, texts.Count + page);
            var read = _app.Wait(_line.Service.Get(_talk, range)).ResponseValue!.Messages!;
            if (read.Count == 0)
                return texts;
            texts.AddRange(read.OrderBy(one => one.Key).Select(one => one.Value.Text!));
        }
    }

    private void Restart()
    {
        _app = _app.Restart();
        Start();
    }

    /// <summary>Nothing is stored on the way out.</summary>
    private void Kill()
    {
        // Set before the restart, so that the closing app can store nothing more, and cleared
        // before Start, since the new one has to store again.
        _app.Storage.Failure = new IOException("The app was killed.");
        _app = _app.Restart();
        _app.Storage.Failure = null;
        Start();
    }

    /// <summary>The partner begins to play on his device.</summary>
    private void SwitchPlayers()
    {
        // Both values are taken before _app is replaced, because Session reads from the current
        // app.
        var (device, me) = (_partner.Device, (_app, Session));
        _app = _app.RestartOn(device);
        _partner = me;
        Start();
    }

    /// <summary>
    /// The manager is created before play begins. Waiting for the user and for the manager's own
    /// loading keeps a test from acting on half-loaded talks.
    /// </summary>
    private void Start()
    {
        _ = Talks;
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value && Talks.IsInitialized.Value);
    }

    /// <summary>
    /// Moves the clock on by a second at each look, so that pauses between tries pass quickly. It
    /// ends when nothing waits to be sent, and that includes messages that were refused.
    /// </summary>
    private void Settle() =>
        _app.Until(() =>
        {
            _app.Skip(TimeSpan.FromSeconds(1));
            return !Talks.HasSomethingToSend;
        });

    /// <summary>
    /// Waits for the end of the task and not for its success: a failed task counts as completed
    /// too.
    /// </summary>
    private void Wait(Task task) => _app.Until(() => task.IsCompleted);

    private void WriteAsPartner(string text, bool isHeard)
    {
        // Uses a client of its own with the partner's session, so neither the current player's
        // login nor the lossy line is involved.
        using var client = new ServiceClient(
            _app.Kit<WebClientBase>(),
            _app.Kit<ServicesSettings>(),
            _app.Kit<DeviceInfoBase>()
        );
        client.SetSession(_partner.Session);
        var meta = new ConversationMessageMeta { Type = new(MessageType.Plaintext), Uid = text };
        var (id, stored) = _app.Wait(new ConversationService(client).Message(_talk, text, "", meta))
            .ResponseValue!.Messages!.Single();
        // Without the event the message is in the back end alone, and the current player finds it
        // when his app asks.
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
