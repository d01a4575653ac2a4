using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// What players write to each other. The messages of a conversation are counted from 1, and no number comes twice. A
/// message that is sent again, which its writer's mark tells, is answered with the stored one.
/// </summary>
internal sealed partial class Conversations : IBackendFeature
{
    private const int MostMessages = 1000;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table talks (
                    id text primary key,
                    created integer not null,
                    last integer not null default 0
                ) without rowid;
                create table talk_messages (
                    talk text not null references talks on delete cascade,
                    number integer not null,
                    sender integer not null references accounts on delete cascade,
                    time integer not null,
                    mark text,
                    text text not null,
                    meta text not null,
                    primary key (talk, number)
                ) without rowid;
                create unique index talk_messages_by_mark on talk_messages (talk, sender, mark);
                create table talk_members (
                    player integer not null references accounts on delete cascade,
                    talk text not null references talks on delete cascade,
                    read integer not null default 0,
                    primary key (player, talk)
                ) without rowid;
                create table ignored (
                    player integer not null references accounts on delete cascade,
                    other integer not null references accounts on delete cascade,
                    since integer not null,
                    primary key (player, other)
                ) without rowid;
                """,
            // Also somebody without an account may write: the game itself.
            """
                create table messages_of_all (
                    talk text not null references talks on delete cascade,
                    number integer not null,
                    sender integer not null,
                    time integer not null,
                    mark text,
                    text text not null,
                    meta text not null,
                    primary key (talk, number)
                ) without rowid;
                insert into messages_of_all select * from talk_messages;
                drop table talk_messages;
                alter table messages_of_all rename to talk_messages;
                create unique index talk_messages_by_mark on talk_messages (talk, sender, mark);
                """,
            // What was written, where bad words are masked: for reports alone, and never for readers.
            "alter table talk_messages add original text",
        ];

    public void Map(Routes routes)
    {
        routes.TalkKinds.Add(new PairTalk());
        routes.Plain.Post("conversation/join", call => InTalk(call, Ask(call).Id, Show));
        routes.Plain.Post("conversation/get", call =>
            KindOf(call, Ask(call).Ids)?.Show(call, Ask(call).Ids!) ?? InTalk(call, Ask(call).Ids, Show)
        );
        routes.Plain.Post("conversation/message", call =>
            KindOf(call, Ask(call).Id)?.Write(call, Ask(call).Id!, Ask(call)) ?? InTalk(call, Ask(call).Id, Write)
        );
        routes.Plain.Post("conversation/editMessage", call => InTalk(call, Ask(call).Id, Edit));
        routes.Plain.Post("conversation/markRead", call => InTalk(call, Ask(call).Id, MarkRead));
        routes.Plain.Post("conversation/getSubscribedConversations", ShowAll);
        routes.Plain.Post("conversation/ignoreUsers", Ignore, changes: HubletChangedElsewhereResponse.Conversations);
        routes.Plain.Post(
            "conversation/acknowledgeUsers",
            Acknowledge,
            changes: HubletChangedElsewhereResponse.Conversations
        );
        routes.Plain.Post("conversation/getUserPreferences", ShowIgnored);
        routes.On<LinePassed>((call, news) => Ignores(call, news.To, news.From) ? Reply.Refuse(403) : null);
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from talk_messages where sender = {player.Value}");

    private static TalkKind? KindOf(Call call, string? id) =>
        id == null ? null : call.TalkKinds.FirstOrDefault(kind => kind.Is(id));

    private static ConversationParams Ask(Call call) => call.Question.Read<ConversationParams>();

    /// <summary>Whoever takes part may read and write; the first who does begins the conversation.</summary>
    private static Reply InTalk(Call call, string? id, Func<Call, string, IReadOnlyList<HqxId>, Reply> answer)
    {
        if (id == null || KindOf(call, id) is not { } kind)
            return Refuse(404, "objectDoesNotExist", "The Conversation");
        var members = kind.MembersOf(call, id);
        if (!members.Contains(call.Player) || !SetMembers(call, id, members))
            return Refuse(403, "accessDenied", "Access Denied. The actor vrid does not have the 'write' permission.");
        return answer(call, id, members);
    }

    /// <summary>Who joins finds nothing unread, and who has left begins anew if he returns.</summary>
    /// <returns>False when one of them doesn't exist.</returns>
    private static bool SetMembers(Call call, string id, IReadOnlyList<HqxId> members)
    {
        var all = $"[{string.Join(',', members.Select(static member => member.Value))}]";
        if (
            call.Data.Number($"select count(*) from players where id in (select value from json_each({all}))")
            < members.Count
        )
            return false;
        call.Data.Run($"insert or ignore into talks (id, created) values ({id}, {call.Unix})");
        call.Data.Run(
            $"delete from talk_members where talk = {id} and player not in (select value from json_each({all}))"
        );
        call.Data.Run(
            $"""
            insert or ignore into talk_members (player, talk, read)
            select value, talks.id, last from json_each({all}) join talks on talks.id = {id}
            """
        );
        return true;
    }

    private static Reply Show(Call call, string id, IReadOnlyList<HqxId> members)
    {
        var range = Ask(call).Filters?.Range ?? new();
        var limit = Math.Clamp(range.Limit ?? MostMessages, 0, MostMessages);
        var messages = Find(
            call,
            id,
            range.Begin ?? long.MinValue,
            range.End ?? long.MaxValue,
            Ask(call).Filters == null ? 0 : limit
        );
        return Reply.With(Conversation(call, id, members, messages));
    }

    /// <summary>All that a reader may change is whether the sticker was seen.</summary>
    private static Reply Edit(Call call, string id, IReadOnlyList<HqxId> members)
    {
        var sent = Ask(call);
        if (Find(call, id, sent.MessageId ?? 0, sent.MessageId ?? 0, 1) is not [var message])
            return Refuse(404, "objectDoesNotExist", "The Message");
        message.Meta!.SeenSticker |= sent.Meta?.SeenSticker == true;
        call.Data.Run(
            $"update talk_messages set meta = {Write(message.Meta)} where talk = {id} and number = {message.MessageId}"
        );
        return Reply.With(Conversation(call, id, members, [message]));
    }

    private static Reply MarkRead(Call call, string id, IReadOnlyList<HqxId> members)
    {
        var read = call.Data.Number(
            $"""
            update talk_members set read = max(read, min({Ask(call).MessageId
                ?? 0}, (select last from talks where id = {id})))
            where player = {call.Player.Value} and talk = {id} returning read
            """
        );
        call.PushElsewhere("hqx|conversation-read", new HubletConversationReadResponse(id, read ?? 0));
        return Reply.With(Conversation(call, id, members, []));
    }

    private static Reply ShowAll(Call call)
    {
        var talks = call.Data.All(
            $"select talk, created from talk_members join talks on id = talk where player = {call.Player.Value} and last > 0",
            row => (Id: row.GetString(0), Created: row.GetInt64(1))
        );
        return Reply.With(
            new SubscribedConversationsResponse
            {
                Info =
                [
                    .. talks
                        .Where(talk => IsMember(call, talk.Id))
                        .Select(talk =>
                        {
                            var last = Find(call, talk.Id, long.MinValue, long.MaxValue, 1).SingleOrDefault();
                            return new SubscribedConversationsResponse.SubscribedConversation
                            {
                                ConvId = talk.Id,
                                CreationTime = talk.Created,
                                ModifiedTime = last?.CreationTime ?? talk.Created,
                                UnreadMsgCount = (int)Unread(call, talk.Id, call.Player),
                                LastMessage = last,
                            };
                        }),
                ],
            }
        );
    }

    /// <summary>Who has left a round has lost its talk.</summary>
    private static bool IsMember(Call call, string id) =>
        call.TalkKinds.FirstOrDefault(kind => kind.Is(id))?.MembersOf(call, id).Contains(call.Player) == true;

    private static Reply Ignore(Call call)
    {
        foreach (var other in Ask(call).OffensiveVrids ?? [])
            if (call.Feature<Players>().Find(call, Accounts.PlayerOf(other)) is { } player)
                call.Data.Run(
                    $"insert or ignore into ignored values ({call.Player.Value}, {player.Id.Value}, {call.Unix})"
                );
        return Reply.Done;
    }

    private static Reply Acknowledge(Call call)
    {
        foreach (var other in Ask(call).OffensiveVrids ?? [])
            call.Data.Run(
                $"delete from ignored where player = {call.Player.Value} and other = {Accounts.PlayerOf(other).Value}"
            );
        return Reply.Done;
    }

    private static Reply ShowIgnored(Call call) =>
        Reply.With(
            new Dictionary<long, ConversationPreferencesResponse>
            {
                [Accounts.PidOf(call.Player).Value] = new()
                {
                    IgnoredUsers = call
                        .Data.All($"select other, since from ignored where player = {call.Player.Value}", row =>
                            (Other: new HqxId(row.GetInt64(0)), Since: row.GetInt64(1))
                        )
                        .ToDictionary(
                            one => Accounts.PidOf(one.Other).Value,
                            one => new ConversationPreferencesResponse.IgnoredTime(one.Since)
                        ),
                },
            }
        );

    internal static bool Ignores(Call call, HqxId player, HqxId other) =>
        call.Data.Number($"select 1 from ignored where player = {player.Value} and other = {other.Value}") != null;

    private static long Unread(Call call, string id, HqxId player) =>
        call.Data.Number(
            $"""
            select count(*) from talk_messages join talk_members on talk_members.talk = talk_messages.talk
            where player = {player.Value} and talk_messages.talk = {id} and number > read and sender <> player
            """
        ) ?? 0;

    /// <summary>Of too many, the newest.</summary>
    private static List<ConversationMessageResponse> Find(Call call, string id, long begin, long end, int limit) =>
        call.Data.All(
            $"""
            select number, sender, time, text, meta from talk_messages
            where talk = {id} and number between {begin} and {end} order by number desc limit {limit}
            """,
            row => new ConversationMessageResponse
            {
                MessageId = row.GetInt64(0),
                Pid = Accounts.PidOf(new HqxId(row.GetInt64(1))),
                CreationTime = row.GetInt64(2),
                Text = row.GetString(3),
                Meta = JsonConvert.DeserializeObject<ConversationMessageMeta>(row.GetString(4)),
            }
        );

    private static ConversationResponse Conversation(
        Call call,
        string id,
        IReadOnlyList<HqxId> members,
        IReadOnlyList<ConversationMessageResponse> messages
    )
    {
        var created = call.Data.Number($"select created from talks where id = {id}") ?? call.Unix;
        return new()
        {
            ConversationId = id,
            CreationTime = created,
            ModifiedTime = messages.Count > 0 ? messages.Max(message => message.CreationTime) : created,
            Subscribers = members.ToDictionary(member => Accounts.PidOf(member).Value, _ => (double)created),
            Messages = messages.ToDictionary(message => message.MessageId!.Value),
            Unread = new() { [Accounts.PidOf(call.Player).Value] = Unread(call, id, call.Player) },
        };
    }

    private static string Write(ConversationMessageMeta meta) => JsonConvert.SerializeObject(meta);

    private static Reply Refuse(int status, string category, string message) =>
        Reply.Refuse(status) with
        {
            Headers = new Dictionary<string, string>
            {
                ["ERROR-CATEGORY"] = $"conversation.error.{category}",
                ["ERROR-MESSAGE"] = message,
            },
        };
}
