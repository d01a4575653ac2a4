/*
 * Lets two players, Ann and Ben, converse through the client's own conversation service against a
 * local back end, and checks what is stored, what is pushed and what is refused. Requests go
 * through Ann and Ben, which insist on success and unwrap the value, or through Refused, which
 * insists on failure and returns the status. An Ear hears what the back end pushes, and must be
 * logged in before the event that a test waits for. As xUnit makes a new instance for each test,
 * message numbers begin at 1 every time.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class ConversationTest : IAsyncLifetime
{
    /// <summary>
    /// Names the two players by number, the lower first; the same pair the other way round is
    /// answered with 404.
    /// </summary>
    private const string Talk = "2000100:2000101";

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _annsPhone;
    private readonly Phone _bensPhone;
    private readonly ConversationService _ann;
    private readonly ConversationService _ben;

    public ConversationTest()
    {
        (_annsPhone, _bensPhone) = (new Phone(_backend), new Phone(_backend));
        (_ann, _ben) = (new ConversationService(_annsPhone.Client), new ConversationService(_bensPhone.Client));
    }

    /// <summary>
    /// The order matters: Ann plays first and so is 2000100, and Ben is 2000101. The tests have
    /// these numbers written out.
    /// </summary>
    public async ValueTask InitializeAsync()
    {
        await _annsPhone.Play();
        await _bensPhone.Play();
    }

    [Fact]
    public async Task A_message_is_stored_once_and_told_at_once()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        var stored = await Ann(_ann.Message(Talk, "Hi", "en", Marked("a")));
        // The same uid marks this as a repeat, so the stored message comes back under its old
        // number. The next one has the same text but another uid, and becomes message 2.
        var again = await Ann(_ann.Message(Talk, "Hi", "en", Marked("a")));
        Assert.Equal(stored.Messages!.Keys, again.Messages!.Keys);
        await Ann(_ann.Message(Talk, "Hi", "en", Marked("b")));
        Assert.Matches("^ipub type:conversation msg:.*\"messageID\":1,.*\"text\":\"Hi\"", await bens.Hear());
        // Had the repeat been pushed as well, message 1 would be heard here a second time.
        Assert.Contains("\"messageID\":2", await bens.Hear());

        var read = await Ben(_ben.Get(Talk, new()));
        Assert.Equal([1L, 2], read.Messages!.Keys.Order());
        Assert.Equal(2, read.Unread![2000101]);
        // A limit keeps the newest messages, and End includes the message it names.
        Assert.Equal([2L], (await Ben(_ben.Get(Talk, new(Limit: 1)))).Messages!.Keys);
        Assert.Equal([1L], (await Ben(_ben.Get(Talk, new(End: 1)))).Messages!.Keys);

        // Reading up to message 1 leaves one of the two unread, while the last message is still
        // number 2.
        await Ben(_ben.MarkRead(Talk, 1));
        var all = Assert.Single((await Ben(_ben.GetSubscribedConversations())).Info!);
        Assert.Equal((Talk, 1, 2L), (all.ConvId, all.UnreadMsgCount, all.LastMessage!.MessageId));
        // Of the edited fields only SeenSticker is taken over. SystemText is dropped without an
        // error, so a player can't set it this way.
        var seen = await Ben(_ben.EditMessage(Talk, 1, new() { SeenSticker = true, SystemText = "x" }));
        Assert.Equal((true, null), (seen.Messages![1].Meta!.SeenSticker, seen.Messages[1].Meta!.SystemText));
    }

    [Fact]
    public async Task Another_device_hears_what_was_read()
    {
        await Ann(_ann.Message(Talk, "Hi", "en", Marked("a")));
        // The tablet begins to listen after the message was sent, and is logged in as Ben by his
        // number, so the first thing it hears is what his phone marks as read.
        using var tablet = new Ear(_backend);
        await tablet.LogIn(Accounts.PlayerOf(new Pid(2000101)));
        await Ben(_ben.MarkRead(Talk, 1));
        Assert.Equal(
            $$"""ipub type:hqx|conversation-read msg:{"conversation_id":"{{Talk}}","message_id":1}""",
            await tablet.Hear()
        );
    }

    [Fact]
    public async Task Whom_a_player_ignores_is_not_heard_but_stored()
    {
        using var bens = new Ear(_backend);
        await bens.LogIn(_bensPhone);
        await Ben(_ben.IgnoreUsers(new Pid(2000100)));
        Assert.Equal([2000100L], (await Ben(_ben.GetUserPreferences())).Single().Value.IgnoredUsers!.Keys);
        await Ann(_ann.Message(Talk, "One", "", Marked("a")));
        await Ben(_ben.AcknowledgeUsers(new Pid(2000100)));
        await Ann(_ann.Message(Talk, "Two", "", Marked("b")));
        // What is pushed arrives in order, so hearing "Two" first shows that "One" was held back.
        // Both are in the conversation all the same.
        Assert.Contains("Two", await bens.Hear());
        Assert.Equal(2, (await Ben(_ben.Get(Talk, new()))).Messages!.Count);
    }

    /// <summary>
    /// A well-formed name gives 403 if Ann has no part in it or the other player is unknown. A name
    /// that isn't in its one proper form gives 404, such as a pair in the wrong order, a guild
    /// number with a leading zero, or an empty name.
    /// </summary>
    [Theory]
    [InlineData("2000101:2000102", 403)]
    [InlineData("2000100:2000999", 403)]
    [InlineData("2000101:2000100", 404)]
    [InlineData("guild_7_conversation", 403)]
    [InlineData("guild_07_conversation", 404)]
    [InlineData("", 404)]
    public async Task Nobody_reads_or_writes_where_he_takes_no_part(string talk, int status)
    {
        Assert.Equal(status, await Refused(_ann.Get(talk, new())));
        Assert.Equal(status, await Refused(_ann.Message(talk, "Hi", "", Marked("a"))));
    }

    [Fact]
    public async Task As_many_families_as_letters_fit_in_a_message()
    {
        // Length is counted in visible characters. Each family is one of them but takes 11 UTF-16
        // units, four pairs and three joiners, so this text of 5,500 units still counts as 500.
        var families = string.Concat(Enumerable.Repeat("👨‍👩‍👧‍👦", 500));
        Assert.Equal(families, (await Ann(_ann.Message(Talk, families, "", Marked("a")))).Messages![1].Text);
    }

    [Fact]
    public async Task A_message_that_can_never_be_taken_is_refused_for_good()
    {
        Assert.Equal(400, await Refused(_ann.Message(Talk, new string('a', 501), "", Marked("a"))));
        // This is one visible character with 15,000 accents, which a count of characters alone
        // would let through, so the size must be limited as well. The last case does the same for
        // the uid.
        Assert.Equal(400, await Refused(_ann.Message(Talk, "a" + new string('\u0301', 15_000), "", Marked("a"))));
        Assert.Equal(400, await Refused(_ann.Message(Talk, "", "", Marked("a"))));
        Assert.Equal(400, await Refused(_ann.Message(Talk, "a", "", Marked(new string('a', 5000)))));
    }

    /// <summary>
    /// Words are masked whole and letter by letter, whatever their case, and spaces and emoji stay
    /// as they are: "blow  job" becomes four stars, both spaces and three stars. A bad word inside
    /// a longer one, as in the second case, is left alone.
    /// </summary>
    [Theory]
    [InlineData("What the fuck, du ARSCHLOCH!", "What the ****, du *********!")]
    [InlineData("Scunthorpe has a circus act", "Scunthorpe has a circus act")]
    [InlineData("a blow  job 👍🏽 in a class", "a ****  *** 👍🏽 in a class")]
    public async Task Bad_words_of_the_languages_that_both_know_are_masked(string written, string seen)
    {
        await _bensPhone.Ask(WebMethod.Put, "hqx/update", new { enabled_locales = new[] { "de", "gb" } });
        using var anns = new Ear(_backend);
        await anns.LogIn(_annsPhone);
        await Ann(_ann.Message(Talk, written, "", Marked("a")));
        // What is pushed to the writer still has the original text; the masked one is what Ben
        // gets.
        Assert.Contains($"\"originalText\":\"{written}\"", await anns.Hear());

        var message = Assert.Single((await Ben(_ben.Get(Talk, new()))).Messages!).Value;
        Assert.Equal(seen, message.Text);
        // The safety note is in the metadata only if something was masked. Missing metadata
        // formats as an empty string, which doesn't contain it.
        Assert.Equal(seen != written, $"{message.Meta!.System}".Contains("HQX_PLAYER_SAFETY"));
    }

    [Fact]
    public async Task Players_send_only_stickers_that_they_have()
    {
        var meta = new ConversationMessageMeta
        {
            Type = new(MessageType.GameboardSticker),
            Uid = "a",
            StickerId = "x",
        };
        var sent = await Ann(_ann.Message(Talk, "stickers/turtle", "", meta));
        // The sticker's id is derived from the text, and the "x" that the client sent is replaced.
        Assert.Equal("sticker_turtle", sent.Messages!.Single().Value.Meta!.StickerId);
        // With the old uid the next request could pass for a repeat of the accepted message
        // instead of being judged by its own text.
        meta.Uid = "b";
        Assert.Equal(400, await Refused(_ann.Message(Talk, "stickers/owl", "", meta)));
        Assert.Equal(400, await Refused(_ann.Message(Talk, "pictures/coin", "", meta)));
    }

    [Fact]
    public async Task The_game_itself_writes_once_with_all_that_it_has_to_say_and_nobody_else_does_so()
    {
        using var anns = new Ear(_backend);
        await anns.LogIn(_annsPhone);
        // Told twice with one uid, which must still make one message, as the Single below demands.
        for (var i = 0; i < 2; i++)
            _backend
                .Do(call =>
                    call.Feature<Conversations>()
                        .Tell(
                            call,
                            Talk,
                            new()
                            {
                                Type = new(MessageType.GuildJoin),
                                Uid = "ben came",
                                Vrid = 2000101,
                                SystemText = "Ben",
                                System = JObject.Parse("""{"to":[7]}"""),
                            }
                        )
                )
                .Finish();
        Assert.Contains("\"messageID\":1,", await anns.Hear());
        foreach (var read in new[] { await Ann(_ann.Get(Talk, new())), await Ben(_ben.Get(Talk, new())) })
        {
            var message = Assert.Single(read.Messages!).Value;
            // The game writes under a number from a range of its own, below those of the two
            // players.
            Assert.InRange(message.Pid.Value, 1_000_000, 1_999_999);
            Assert.Equal(
                (2000101, "Ben", "7"),
                (message.Meta!.Vrid, message.Meta.SystemText, $"{message.Meta.System!["to"]![0]}")
            );
            // Each reader is shown one unread count, and the message is unread for both, since
            // neither of them wrote it.
            Assert.Equal(1, read.Unread!.Single().Value);
        }
        var pretended = new ConversationMessageMeta { Type = new(MessageType.GuildKick), Uid = "x" };
        Assert.Equal(400, await Refused(_ann.Message(Talk, "Ben", "", pretended)));
    }

    /// <summary>
    /// The phones go first, while the back end they talk to still runs. Its blocking Dispose is
    /// moved to a pool thread.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        _annsPhone.Dispose();
        _bensPhone.Dispose();
        await Task.Run(_backend.Dispose);
    }

    private static ConversationMessageMeta Marked(string uid) => new() { Type = new(MessageType.Plaintext), Uid = uid };

    private Task<T> Ann<T>(Task<ServiceClientResult<T>> request) => Answer(_annsPhone, request);

    private Task<T> Ben<T>(Task<ServiceClientResult<T>> request) => Answer(_bensPhone, request);

    /// <summary>
    /// The phone must be the one whose client made the request. On failure the whole answer is
    /// printed as the reason.
    /// </summary>
    private static async Task<T> Answer<T>(Phone phone, Task<ServiceClientResult<T>> request)
    {
        var answer = await phone.Await(request);
        Assert.True(answer.IsSuccessful, $"{answer}");
        return answer.ResponseValue!;
    }

    /// <summary>
    /// Awaits on Ann's phone, so only her requests belong here. The back end must have answered, as
    /// the status is read from its response.
    /// </summary>
    private async Task<int> Refused<T>(Task<ServiceClientResult<T>> request)
    {
        var answer = await _annsPhone.Await(request);
        Assert.False(answer.IsSuccessful);
        return answer.Response!.Status;
    }
}
