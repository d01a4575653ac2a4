/*
 * Plays a talk between two players on one backend: the player at the screen and Ben, who has no
 * screen and speaks through his saved session. The constructor logs both in, one after the other;
 * Open puts a local game against Ben on the board and shows the chat over it. WriteAsBen stores a
 * message on the server and then dispatches the event that announces it to the running app. Tests
 * compare Entries, a short text for each entry of the talk, or ask the server as Ben what has
 * arrived.
 */
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Chat;

public sealed class ChatScreenTest : IDisposable
{
    private readonly TestApp _app;
    /// <summary>
    /// Taken from the first app before the restart; AskAsBen sends its requests with it.
    /// </summary>
    private readonly ServiceSession _bensSession;
    private readonly UserModel _ben;
    /// <summary>
    /// Counts Ben's messages, so that each gets a Uid of its own.
    /// </summary>
    private int _written;

    public ChatScreenTest()
    {
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddLoginScreens()
                .AddSafety()
                .AddReports()
                .AddChat()
                .AddNotifications()
                .AddFeaturesBeside<GameboardViewModel>()
        );
        // The first login becomes Ben. His id and session have to be kept before the restart on a
        // new device, after which the second Play logs in somebody else on the same backend.
        var ben = _app.Play();
        _bensSession = _app.Kit<ServiceClientBase>().Session!;
        _app = _app.Restart(onNewDevice: true);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<ChatUIManager>();
        _ = _app.Get<FeatureProgressionManager>();
        _app.Play();
        var users = _app.Get<UserManager>();
        // The user and the chat both have to be ready before Ben is fetched, because the tests use
        // the two at once.
        _app.Until(() => users.HasCurrentUser.Value && _app.Get<ChatUIManager>().IsInitialized.Value);
        // So far there is just Ben's id; the fetch brings the model that the screens and the
        // talk's id are made from.
        var fetched = users.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [ben]);
        _app.Until(() => fetched.IsCompleted);
        _ben = users.GetUser(ben)!;
    }

    private string Talk => _app.Get<ChatUIManager>().IdOf(_ben);

    /// <summary>The texts of the talk, from top to bottom.</summary>
    private string[] Entries => [.. _app.Get<ChatUIManager>().GetChatMessages(_ben).Select(Describe)];

    /// <summary>
    /// Counts by Ben's account, where Talk names the conversation; both lead to the same talk.
    /// </summary>
    private long Unread => _app.Get<ConversationManager>().GetUnreadChatCountForUser(_ben.BriskoAccountId);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_is_written_shows_at_once_and_arrives()
    {
        Open();
        Assert.True(_app.Stage.HasText($"Say hello to {_ben.DisplayName}!"));
        // There is nothing to send yet.
        _app.Stage.Press(Key.Enter);
        _app.Stage.Tap("Send");
        _app.Stage.Type("Hi <b>Ben</b>");
        _app.Stage.Tap("Send");
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("Hi <b>Ben</b>"));
        // The field is emptied at once, before the server has answered.
        Assert.Equal("", _app.Stage.Find("Field").Get<TextField>()!.Text);
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        // Single also proves that Enter and Send on the empty field sent nothing.
        Assert.Equal("Hi <b>Ben</b>", AskAsBen(service => service.Get(Talk, new())).Messages!.Single().Value.Text);
    }

    [Fact]
    public void Who_looks_away_in_the_middle_of_a_sentence_writes_on()
    {
        Open();
        // Nothing taps the field first: it has the focus as soon as the talk is open.
        _app.Stage.Type("bring br");
        _app.Get<DialogManager>().DialogStack.Dismiss();
        _app.Until(() => !_app.Stage.Has("Field"));
        Open();
        // The kept draft is "bring br" and typing goes on at its end, which makes "bring bread".
        _app.Stage.Type("ead");
        _app.Stage.Tap("Send");
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        Assert.Equal("bring bread", AskAsBen(service => service.Get(Talk, new())).Messages!.Single().Value.Text);

        // Once sent, the draft must be gone too, or the same words would stand in the field at the
        // next opening.
        _app.Get<DialogManager>().DialogStack.Dismiss();
        _app.Until(() => !_app.Stage.Has("Field"));
        Open();
        Assert.Equal("", _app.Stage.Find("Field").Get<TextField>()!.Text);
    }

    [Fact]
    public void Of_a_whole_book_from_the_clipboard_as_much_is_sent_as_fits_into_a_message()
    {
        Open();
        _app.Stage.Tap("Field");
        // Thirteen characters 8000 times are 104,000, of which 500 are left in the message that
        // arrives.
        _app.Stage.Type(string.Concat(Enumerable.Repeat("Call me Ann. ", 8000)));
        _app.Stage.Tap("Send");
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        Assert.Equal(500, AskAsBen(service => service.Get(Talk, new())).Messages!.Single().Value.Text!.Length);
    }

    [Fact]
    public void What_can_not_be_delivered_says_so()
    {
        Open();
        var me = _app.Get<UserManager>().CurrentUserId;
        // The block goes straight into the backend's table, with Ben as the one who blocks. The
        // app hears nothing of it, so it still lets the player write and learns of the refusal
        // from the answer.
        _app.Backend.Do(call =>
            call.Data.Run($"insert into blocks (player, other, since) values ({_ben.HqxId.Value}, {me.Value}, 0)")
        );
        _app.Stage.Tap("Field");
        _app.Stage.Type("Are you there?");
        _app.Stage.Tap("Send");
        // The field takes no more than fits, but an older game may have kept it.
        _app.Get<ConversationManager>().SendNewMessage(Talk, new string('a', 501), MessageType.Plaintext);
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        Assert.Equal(2, Entries.Count(static entry => entry == "Not delivered"));
        // The first notice stands right below its own message; the second belongs to the long text
        // after it.
        Assert.Equal(["bio", "time", "me: Are you there?", "Not delivered"], Entries[..4]);
        _app.Until(() => _app.Stage.HasText("Not delivered"));
    }

    [Fact]
    public void A_stranger_is_read_with_care_until_the_player_agrees()
    {
        WriteAsBen("Look at www.example.com");
        WriteAsBen("Hello");
        Open();
        // Before the player agrees, the message with an address is replaced by a notice, and
        // having the talk open doesn't count as reading: both messages stay unread.
        Assert.Equal(["bio", "time", "link", "ben: Hello"], Entries);
        Assert.Equal(2, Unread);
        _app.Stage.Tap(text: "Accept");
        _app.Run(0.1);
        // Agreeing brings back the hidden text in its old place and marks both as read.
        Assert.Equal(["bio", "time", "ben: Look at www.example.com", "ben: Hello"], Entries);
        Assert.Equal(0, Unread);
        AssertWriting();
    }

    [Fact]
    public void Whoever_agrees_at_once_is_told_once_how_people_talk_here()
    {
        WriteAsBen("Hello");
        // With isFirst the guidelines count as not yet shown, so agreeing brings them up; a tap
        // closes them and the focus returns to the field.
        Open(isFirst: true);
        _app.Stage.Tap(text: "Accept");
        _app.Run(1);
        _app.Stage.Tap("CommunityGuidelines/Main");
        _app.Run(1);
        Assert.False(_app.Stage.Has("CommunityGuidelines"));
        AssertWriting();
    }

    [Fact]
    public void Whoever_deletes_what_a_stranger_wrote_has_nothing_left_to_read()
    {
        WriteAsBen("Hello");
        Open();
        // Still unread although the talk is open, so the 0 at the end comes from the deletion.
        Assert.Equal(1, Unread);
        _app.Stage.Tap("Safety");
        _app.Run(0.5);
        _app.Stage.Tap(text: "Delete messages");
        _app.Run(0.5);
        _app.Stage.Tap("StandardDialog/Primary");
        _app.Run(0.5);
        Assert.Equal(0, Unread);
    }

    [Fact]
    public void Whoever_switches_talks_on_again_has_read_what_shows_then()
    {
        Open();
        Agree();
        var settings = _app.Get<SettingsManager>();
        // Ben writes while talks are off, which leaves 1 unread though the screen is open.
        // Switching them on shows the message and thereby reads it, hence 0.
        foreach (var isOn in (bool[])[false, true])
        {
            settings.SetSettingEnabled(SettingsListItem.GlobalChatSettings, isOn);
            settings.SaveAndNotify();
            if (!isOn)
                WriteAsBen("Where are you?");
            // Relies on the setting taking effect within SaveAndNotify, as no time passes in
            // between.
            Assert.Equal(isOn ? 0 : 1, Unread);
        }
        AssertWriting();
    }

    [Fact]
    public void Lists_show_how_much_somebody_has_written_until_it_is_read()
    {
        // The wait comes first because the chat is a feature that has to be unlocked.
        _app.Until(() => _app.Get<FeatureProgressionManager>().IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        WriteAsBen("one");
        _app.Stage.Show("people/ListAvatar", avatar => avatar.Get<UserViewModel>()!.Initialize(_ben));
        _app.Until(() => _app.Stage.Has("Unread") && _app.Stage.Text("Unread") == "1");
        WriteAsBen("two");
        _app.Until(() => _app.Stage.Text("Unread") == "2");
        // The task isn't awaited here; the next line waits for the mark to vanish instead.
        _app.Get<ConversationManager>().MarkConversationRead(Talk).DoNotAwait(Log<ChatScreenTest>.Instance);
        _app.Until(() => !_app.Stage.Has("Unread"));
        WriteAsBen("three");
        _app.Until(() => _app.Stage.Has("Unread"));
        // "three" is never read: muting alone takes the mark away.
        _app.Wait(_app.Get<ConversationManager>().MuteConversation(_ben.BriskoAccountId));
        _app.Until(() => !_app.Stage.Has("Unread"));
    }

    [Fact]
    public void Who_may_write_again_reads_so_at_the_first_board_that_has_the_way_to_a_talk()
    {
        var users = _app.Get<UserManager>();
        // Going from 5 to 0 is what makes the player somebody who may write again; the 0 alone
        // would be no change.
        foreach (var suspicious in (int[])[5, 0])
        {
            _app.Answers.Answer("get_user_data", $$"""{"suspicious": {{suspicious}}}""");
            _app.Wait(users.FetchAllUserData());
        }
        var button = _app.Stage.Show("people/ChatButton", button =>
            button.Get<ChatUnreadMessagesCounterViewModel>()!.Initialize(_ben)
        );
        // The first board has no active chat button and shows nothing. That must not use the
        // notice up, since the second board has the button and still has to show it.
        foreach (var hasTalk in (bool[])[false, true])
        {
            button.Active = hasTalk;
            GameEventBus.Instance.Dispatch(GameboardOpenedEvent.Instance);
            _app.Run(1);
            Assert.Equal(hasTalk, _app.Stage.HasText("You can chat again. Welcome back!"));
        }
    }

    [Fact]
    public void A_talk_of_which_only_the_newest_message_is_known_fills_up()
    {
        // These two are stored on the server without an event, so the app first hears of the talk
        // through "three" and has to fetch what came before it.
        WriteAsBen("one", isHeard: false);
        WriteAsBen("two", isHeard: false);
        WriteAsBen("three");
        Open();
        _app.Until(() => Entries is [_, _, "ben: one", "ben: two", "ben: three"]);
    }

    [Fact]
    public void Words_and_pauses_stand_where_they_belong()
    {
        // The game is needed further down, where a move of Ben's has to appear among the messages.
        var game = Open();
        Agree();
        WriteAsBen("one");
        _app.Skip(TimeSpan.FromMinutes(5));
        WriteAsBen("two");
        _app.Skip(TimeSpan.FromMinutes(6));
        // The move is dated by the app's clock, six minutes after "two" and one minute before
        // "three", and so falls between them.
        game.AddMove(
            new MoveData
            {
                Id = 1,
                UserId = _ben.HqxId,
                Text = "1,",
                FromX = 7,
                ToX = 9,
                Words = ["dance"],
                Points = 12,
                CreatedAt = $"{_app.Clock.GetUtcNow():yyyy-MM-ddTHH:mm:ssZ}",
            }
        );
        _app.Skip(TimeSpan.FromMinutes(1));
        WriteAsBen("three");
        // Five minutes between "one" and "two" bring no new time, six minutes before the move do,
        // and the one minute after it doesn't.
        Assert.Equal(["bio", "time", "ben: one", "ben: two", "time", "DANCE 12", "ben: three"], Entries);
        _app.Run(1);
        _app.Until(() => _app.Stage.IsResting);
    }

    [Fact]
    public void Advice_follows_the_newest_message_that_was_masked()
    {
        Open();
        WriteAsBen("fuck www.example.com");
        // A message that is hidden for its address is followed by advice as well.
        Assert.Equal(["bio", "time", "link", "advice"], Entries);
        Agree();
        WriteAsBen("fuck");
        WriteAsBen("fuck again");
        WriteAsBen("sorry");
        // Skips the bio, the time and the first message. The advice has left that message and
        // stands once, below the newest masked one; "sorry" needs no masking and leaves it there.
        Assert.Equal(["ben: ****", "ben: **** again", "advice", "ben: sorry"], Entries[3..]);
    }

    [Fact]
    public void Nothing_shows_of_a_muted_player_until_he_is_heard_again()
    {
        Open();
        WriteAsBen("one");
        var muted = _app.Get<ConversationManager>().MuteConversation(_ben.BriskoAccountId);
        _app.Until(() => muted.IsCompleted);
        // Even the bio and the time are gone, not just Ben's messages.
        Assert.Empty(Entries);
        _app.Run(0.1);
        _app.Stage.Tap(text: "Unmute");
        _app.Until(() => Entries is [.., "ben: one"]);
        AssertWriting();
    }

    [Fact]
    public void A_text_is_reported_when_it_is_held()
    {
        _ = _app.Get<ActiveTooltipManager>();
        WriteAsBen("You lose");
        Agree();
        // The flag makes the hint show when the talk opens.
        _app.Get<ConversationManager>().SetPlayerSafetyTooltipFlag(true, Talk);
        Open();
        _app.Run(0.5);
        Assert.True(_app.Stage.HasText("Not okay? Hold a message to report it."));
        // The back button closes the hint and leaves the chat open, so that the bubble can be held
        // next.
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(0.5);
        _app.Stage.Hold("Bubble");
        _app.Run(0.5);
        _app.Stage.Tap(text: "Report");
        _app.Run(0.5);
        Assert.Equal("You lose", _app.Stage.Text("Quote/Said"));
    }

    [Fact]
    public void An_offer_to_report_goes_out_of_sight_with_its_text()
    {
        // Twenty messages are more than the list can show at once, which gives it room to scroll.
        for (var i = 0; i < 20; i++)
            WriteAsBen($"You lose {i}");
        Agree();
        _app.Get<ConversationManager>().SetPlayerSafetyTooltipFlag(true, Talk);
        Open();
        _app.Run(0.5);
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(0.5);
        _app.Stage.Hold("Bubble");
        _app.Run(0.5);
        Assert.True(_app.Stage.CanTapText("Report"));
        for (var notch = 0; notch < 20; notch++)
        {
            _app.Stage.Turn("ChatScreen/List", 1);
            _app.Run(0.1);
            // The held text may stay in sight for the first ten turns; from the eleventh on the
            // offer has to be gone.
            Assert.True(notch < 10 || !_app.Stage.HasText("Report"));
        }
        // The offer must also give up its place with the manager, not merely be out of sight.
        Assert.True(_app.Get<ActiveTooltipManager>().HasRoom);
    }

    [Fact]
    public void Whoever_has_chosen_a_sticker_writes_on()
    {
        _app.Until(() => _app.Get<StickersManager>().InventoryOrderedOwnedStickers.Any());
        Open();
        // The sticker is sent on its own while "he" waits in the field; "y" then completes it to
        // "hey", without another tap on the field.
        _app.Stage.Type("he");
        _app.Stage.Tap("Stickers");
        _app.Run(0.5);
        _app.Stage.Tap("StickerCell_22");
        _app.Run(0.5);
        _app.Stage.Type("y");
        _app.Stage.Press(Key.Enter);
        _app.Run(0.1);
        Assert.Equal(["bio", "time", "me: sticker_turtle", "me: hey"], Entries);
    }

    [Fact]
    public void Whoever_reads_further_up_sees_the_sticker_that_he_adds()
    {
        _app.Until(() => _app.Get<StickersManager>().InventoryOrderedOwnedStickers.Any());
        for (var i = 0; i < 20; i++)
            WriteAsBen($"You lose {i}");
        Agree();
        Open();
        _app.Stage.Turn("ChatScreen/List", 5);
        _app.Run(0.5);
        var list = _app.Stage.Find("ChatScreen/List").Get<LiteScrollRect>()!;
        // The largest offset is the content's size less the viewport's, the bottom of the list.
        // The list has to stand more than 100 above it, or the jump at the end would prove
        // nothing.
        Assert.True(list.Offset < list.ContentSize - list.ViewportSize - 100);
        _app.Stage.Tap("Stickers");
        _app.Run(0.5);
        _app.Stage.Tap("StickerCell_22");
        _app.Run(0.5);
        Assert.Equal(list.ContentSize - list.ViewportSize, list.Offset, 1f);
    }

    [Fact]
    public void Stickers_go_both_ways_and_whoever_sent_one_learns_that_it_was_seen()
    {
        var stickers = _app.Get<StickersManager>();
        _app.Until(() => stickers.InventoryOrderedOwnedStickers.Any());
        Open();
        Agree();
        _app.Stage.Tap("Stickers");
        _app.Run(0.5);
        _app.Stage.Tap("StickerCell_22");
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        // A sticker travels as a message whose text is its address.
        WriteAsBen(stickers.GetStickerModel("sticker_fire")!.StickerUrl, MessageType.Sticker);
        Assert.Equal(["bio", "time", "me: sticker_turtle", "ben: sticker_fire"], Entries);
        // Messages are keyed by their id: 2 is Ben's sticker, sent after the player's. Showing it
        // here has to set the mark that Ben reads on the server.
        _app.Until(() => AskAsBen(service => service.Get(Talk, new())).Messages![2].Meta!.SeenSticker);
    }

    [Fact]
    public void A_banner_tells_of_a_message_unless_the_talk_is_open_from_whichever_game()
    {
        _ = _app.Get<InlineNotificationUIManager>();
        // A game of its own on the server, apart from the local one that Open puts on the board.
        // The messages below name this one, so an open talk has to hold the banner back by its
        // partner and not by its game.
        var other = _app.Wait(
            _app.Get<GamesManager>().CreateStandardGame(_ben.HqxId, GameCreateType.Rematch, GameType.Classic)
        );
        var banners = new Heard<ShowInlineNotificationEvent>();
        Open();
        WriteAsBen("Look here", game: other!.Id);
        Assert.Equal(0, banners.Count);
        _app.Get<DialogManager>().CloseAllEligibleDialogs(animateOut: false);
        _app.Run(0.5);
        WriteAsBen("And here", game: other.Id);
        Assert.Equal(1, banners.Count);
    }

    /// <param name="isFirst">The player has never talked before, and this has only begun to show.</param>
    private GameModel Open(bool isFirst = false)
    {
        // The game is made up locally and never reaches the server. It is rebuilt at each call, so
        // opening the talk twice also activates a new game.
        var game = new GameModel();
        game.UpdateForLocalGame(
            nameof(GameCreateType.Rematch),
            id: 1,
            _app.Get<UserManager>().CurrentUser!,
            _ben,
            new() { GameLang = new(LocaleCode.EN) },
            now: 0,
            seed: 5
        );
        var board = _app.Get<GameboardManager>();
        var activated = board.ActivateGame(game, new GameboardNavigationRouteParameters(game));
        // The board has to be active before the chat is opened on top of it.
        _app.Until(() => activated.IsCompleted);
        _app.Get<ConversationManager>().SetGuidelinesDialogFlag(!isFirst);
        _app.Get<DialogManager>().SpawnDialogWithData<ChatScreenViewModel>();
        _app.Run(isFirst ? 0.3f : 0.5f);
        return game;
    }

    /// <summary>What is typed comes to the field without another touch.</summary>
    private void AssertWriting()
    {
        // Works when the field is empty beforehand, since the whole text is compared.
        _app.Stage.Type("Hi");
        Assert.Equal("Hi", _app.Stage.Find("Field").Get<TextField>()!.Text);
    }

    /// <summary>
    /// Sets the consent directly, without the buttons; works before Open as well as after it.
    /// </summary>
    private void Agree() => _app.Get<ConversationManager>().UpdateConversationOptIn(Talk, true);

    /// <summary>
    /// Returns once the message is stored and, unless isHeard is false, announced.
    /// </summary>
    private void WriteAsBen(
        string text,
        MessageType type = MessageType.Plaintext,
        bool isHeard = true,
        long? game = null
    )
    {
        var meta = new ConversationMessageMeta
        {
            Type = new(type),
            Uid = $"{++_written}",
            GameId = game,
        };
        var (id, stored) = AskAsBen(service => service.Message(Talk, text, "", meta)).Messages!.Single();
        if (!isHeard)
            return;
        // Repeats the id, the time and the text as the server returned them, not as they were
        // passed in.
        GameEventBus.Instance.Dispatch(
            new ConversationMessageReceivedHubletEvent(
                new()
                {
                    ConversationId = Talk,
                    MessageId = id,
                    Pid = stored.Pid,
                    CreationTime = (long)stored.CreationTime,
                    Text = stored.Text,
                    Meta = stored.Meta,
                }
            )
        );
    }

    /// <summary>
    /// Uses a client of its own, so the app's session stays the player's. Wait runs until the
    /// answer is there, before the client is disposed. The request has to succeed, as the value is
    /// taken without a check.
    /// </summary>
    private T AskAsBen<T>(Func<ConversationService, Task<ServiceClientResult<T>>> request)
    {
        using var client = new ServiceClient(
            _app.Kit<WebClientBase>(),
            _app.Kit<ServicesSettings>(),
            _app.Kit<DeviceInfoBase>()
        );
        client.SetSession(_bensSession);
        return _app.Wait(request(new ConversationService(client))).ResponseValue!;
    }

    /// <summary>
    /// Gives the tests one short line per entry. A kind without a case of its own appears under the
    /// name of its message type, which makes an unexpected entry readable in a failed comparison.
    /// </summary>
    private static string Describe(ChatUIModelBase entry) =>
        entry switch
        {
            ChatBioMessageUIModel => "bio",
            ChatDateTimeMessageUIModel => "time",
            ChatLinkHiddenMessageUIModel => "link",
            ChatPlayerSafetyUIModel => "advice",
            ChatMoveMessageUIModel move => $"{move.Word} {move.Points}",
            ChatSystemMessageUIModel notice => notice.Message,
            ChatTextMessageUIModel text => $"{(text.IsMine ? "me" : "ben")}: {text.FittedText}",
            ChatStickerMessageUIModel one => $"{(one.IsMine ? "me" : "ben")}: {one.Sticker.StickerId}",
            _ => entry.MessageType.ToString(),
        };
}
