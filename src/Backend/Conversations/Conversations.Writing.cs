using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

// What players write, and what the game itself tells them.
internal sealed partial class Conversations
{
    private const int LongestText = 500;
    private const int LongestMeta = 4096;

    /// <summary>All others say what the back end alone knows to be true.</summary>
    private static readonly HashSet<MessageType> TypesOfPlayers =
    [
        MessageType.None,
        MessageType.Plaintext,
        MessageType.Sticker,
        MessageType.GameboardSticker,
        MessageType.GuildStartGameRequest,
        MessageType.GuildDailyPuzzleResult,
    ];

    /// <summary>Who has written something of this type.</summary>
    /// <param name="since">In seconds of Unix time.</param>
    public static IEnumerable<HqxId> WritersOf(Call call, string id, MessageType type, long since) =>
        call
            .Data.All($"select sender, meta from talk_messages where talk = {id} and time > {since}", static row =>
                (
                    Sender: new HqxId(row.GetInt64(0)),
                    Meta: JsonConvert.DeserializeObject<ConversationMessageMeta>(row.GetString(1))
                )
            )
            .Where(message => message.Meta?.Type.Value == type)
            .Select(static message => message.Sender);

    /// <summary>
    /// Tells something to all who take part in a talk, in the name of nobody: that account's number is one of those by
    /// which clients know that it is no player.
    /// </summary>
    /// <param name="meta">Kept as it is. With a mark in it, the message is told once.</param>
    /// <param name="text">None where clients have a text for the type.</param>
    /// <param name="sender">A practice partner, who speaks for himself.</param>
    public void Tell(Call call, string id, ConversationMessageMeta meta, string text = "", HqxId sender = default)
    {
        if (call.TalkKinds.FirstOrDefault(kind => kind.Is(id)) is not { } kind)
            throw new ArgumentException($"There is no talk {id}.", nameof(id));
        if (FindMarked(call, id, sender, meta.Uid) != null)
            return;
        var members = kind.MembersOf(call, id);
        SetMembers(call, id, members);
        var message = new ConversationMessageResponse
        {
            Pid = Accounts.PidOf(sender),
            CreationTime = call.Unix,
            Text = text,
            Meta = meta,
        };
        call.Push(members, "conversation", Keep(call, id, message));
    }

    /// <summary>Whether it is what was told last in nobody's name about that player since then.</summary>
    public static bool HasJustTold(Call call, string id, ConversationMessageMeta meta, DateTimeOffset since) =>
        call.Data.Number(
            $"""
            select meta = {Write(meta)} from talk_messages
            where talk = {id} and time between {since.ToUnixTimeSeconds()} and {call.Unix}
                and json_extract(meta, '$.vrid') = {meta.Vrid}
            order by number desc limit 1
            """
        ) == 1;

    private static Reply Write(Call call, string id, IReadOnlyList<HqxId> members)
    {
        var sent = Ask(call);
        var mark = sent.Meta?.Uid;
        if (FindMarked(call, id, call.Player, mark) is { } stored)
            return Reply.With(Conversation(call, id, members, Find(call, id, stored, stored, 1)));

        var text = VisibleText.CleanLines(sent.Text ?? "");
        var message = new ConversationMessageResponse
        {
            Pid = Accounts.PidOf(call.Player),
            CreationTime = call.Unix,
            Text = text,
            Meta = new()
            {
                Type = sent.Meta?.Type ?? default,
                Uid = mark,
                GameId = sent.Meta?.GameId,
                GuildId = sent.Meta?.GuildId,
            },
        };
        if (text.Length == 0 || !VisibleText.Fits(sent.Text!, LongestText) || Write(message.Meta).Length > LongestMeta)
            return Refuse(400, "invalidMessage", "The message is empty or too long.");
        if (!TypesOfPlayers.Contains(message.Meta.Type.Value))
            return Refuse(400, "invalidMessage", "Only the game itself writes such messages.");
        if (call.Tell(new MessageWritten(id, members, message)) is { } refusal)
            return refusal;

        var news = Keep(call, id, message, text);
        call.Push(
            members.Where(member => member != call.Player && !Ignores(call, member, call.Player)),
            "conversation",
            news
        );
        // Only the writer learns what stood there before bad words were masked.
        news.OriginalText = text;
        call.Push([call.Player], "conversation", news);
        return Reply.With(Conversation(call, id, members, [message]));
    }

    /// <returns>The number of the message that was sent before with this mark.</returns>
    private static long? FindMarked(Call call, string id, HqxId sender, string? mark) =>
        mark == null
            ? null
            : call.Data.Number(
                $"select number from talk_messages where talk = {id} and sender = {sender.Value} and mark = {mark}"
            );

    /// <param name="original">As it was written.</param>
    /// <returns>What to tell the members.</returns>
    private static HubletConversationResponse Keep(
        Call call,
        string id,
        ConversationMessageResponse message,
        string? original = null
    )
    {
        var number = call.Data.Number($"update talks set last = last + 1 where id = {id} returning last") ?? 0;
        message.MessageId = number;
        call.Data.Run(
            $"""
            insert into talk_messages (talk, number, sender, time, mark, text, original, meta)
            values (
                {id}, {number}, {Accounts.PlayerOf(message.Pid).Value}, {call.Unix},
                {message.Meta!.Uid}, {message.Text}, {(original == message.Text ? null : original)}, {Write(
                message.Meta
            )}
            )
            """
        );
        return new HubletConversationResponse
        {
            ConversationId = id,
            Type = "message",
            Pid = message.Pid,
            Actor = $"{message.Pid}",
            MessageId = number,
            CreationTime = call.Unix,
            Timestamp = call.Unix,
            Text = message.Text,
            Meta = message.Meta,
        };
    }
}
