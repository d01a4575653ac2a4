using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// What players are told beside their games. It reaches them as two kinds of talk: news, which rows describe, and notes
/// that their own clients leave for all their devices.
/// </summary>
internal sealed class Inbox : IBackendFeature
{
    private const string Topic = "hqx|inbox";
    private const int LongestNote = 16 * 1024;
    private const int MostNotes = 200;

    // Clients show news when their time comes, also when they haven't asked for days.
    private static readonly TimeSpan Ahead = TimeSpan.FromDays(7);

    public IReadOnlyList<string> Schema =>
        [
            """
                create table inbox_notes (
                    player integer not null references accounts on delete cascade,
                    id text not null,
                    number integer not null,
                    time integer not null,
                    text text not null,
                    primary key (player, id)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.TalkKinds.Add(new NewsChannel());
        routes.TalkKinds.Add(new PersonalInbox());
        routes.On<ExperimentShown>(
            (_, news) =>
            {
                if (news.Experiment == "lxo3_inbox")
                    news.Variables["system_vrids"] = $"{Accounts.PidOf(HqxId.Empty)}";
            }
        );
        routes.On<PackageAsked>(
            (call, asked) =>
            {
                if (NewsFor(call).All(news => news.Row.Package != asked.Package || news.Start > call.Now))
                    return;
                asked.IsAgreed = true;
                // On the player's other devices the present goes.
                call.Push([call.Player], Topic, new { });
            }
        );
    }

    /// <summary>Those that the player has or will have soon, without the presents that he took.</summary>
    public static IEnumerable<(InboxNews Row, DateTimeOffset Start, DateTimeOffset? End)> NewsFor(Call call)
    {
        var began = FirstDayOf(call);
        return from row in call.Options.Content.Rows<InboxNews>()
            let start = row.Weekday is { } day
                ? GameDay.Of(call.Now).AddDays(-DaysSince(day, call))
                : began.AddDays(row.Day)
            let end = row.Days > 0 ? start.AddDays(row.Days) : (DateTimeOffset?)null
            where start <= call.Now + Ahead && !(end <= call.Now)
            where row.Package is null || Packages.LastTime(call, row.Package) is null
            select (row, start, end);
    }

    /// <summary>There are other news.</summary>
    public static void TellEverybody(Call call) =>
        call.Push(
            call.Data.All($"select id from players", static row => new HqxId(row.GetInt64(0))).Where(call.IsOnline),
            Topic,
            new { }
        );

    /// <summary>When the player began.</summary>
    public static DateTimeOffset FirstDayOf(Call call) =>
        DateTimeOffset.FromUnixTimeSeconds(
            call.Data.Number($"select created from players where id = {call.Player.Value}") ?? call.Unix
        );

    /// <summary>Leaves a note for all devices of a player, in the place of an earlier one with the same id.</summary>
    public static long Leave(Call call, HqxId player, string id, string text)
    {
        // Who has missed the answer leaves it again. Told that there is something new, he would do so for ever.
        if (
            call.Data.Number(
                $"select number from inbox_notes where player = {player.Value} and id = {id} and text = {text}"
            ) is
            { } known
        )
            return known;
        var number = call.Data.Number($"select max(number) from inbox_notes where player = {player.Value}") + 1 ?? 1;
        call.Data.Run(
            $"insert or replace into inbox_notes values ({player.Value}, {id}, {number}, {call.Unix}, {text})"
        );
        call.Data.Run($"delete from inbox_notes where player = {player.Value} and number <= {number - MostNotes}");
        call.Push([player], Topic, new { });
        return number;
    }

    private static int DaysSince(DayOfWeek day, Call call) => ((int)GameDay.Of(call.Now).DayOfWeek - (int)day + 7) % 7;

    private static Reply Show(string id, IEnumerable<ConversationMessageResponse> messages) =>
        Reply.With(
            new ConversationResponse
            {
                ConversationId = id,
                Messages = messages.ToDictionary(one => one.MessageId!.Value),
            }
        );

    /// <summary>Everybody reads there, and nobody writes.</summary>
    private sealed class NewsChannel : TalkKind
    {
        public override bool Is(string id) => id.StartsWith("news_", StringComparison.Ordinal);

        public override IReadOnlyList<HqxId> MembersOf(Call call, string id) => [];

        public override Reply Show(Call call, string id) =>
            Inbox.Show(
                id,
                NewsFor(call).Select((news, place) => Write(news.Row, news.Start, news.End, place + 1, call.Now))
            );

        private static ConversationMessageResponse Write(
            InboxNews row,
            DateTimeOffset start,
            DateTimeOffset? end,
            int number,
            DateTimeOffset now
        ) =>
            new()
            {
                MessageId = number,
                Pid = Accounts.PidOf(HqxId.Empty),
                CreationTime = start.ToUnixTimeSeconds(),
                Text = JsonConvert.SerializeObject(
                    new
                    {
                        // Each week it is another one.
                        id = row.Weekday is null ? $"news_{row.Id}" : $"news_{row.Id}_{start:yyyyMMdd}",
                        title = new { locStringKey = $"news_{row.Id}_title" },
                        message = new { locStringKey = $"news_{row.Id}_text" },
                        // A present that waits is news until it is taken, whatever has come since.
                        startTimestamp = (row.Package is null || start > now ? start : now).ToUnixTimeMilliseconds(),
                        endTimestamp = end?.ToUnixTimeMilliseconds() ?? long.MaxValue,
                        imageAddress = row.Picture,
                        msgType = row.Package is null ? "deeplink" : "reward",
                        ctaReward = row.Package,
                        ctaDeeplink = row.Link,
                    }
                ),
            };
    }

    /// <summary>Only one player reads and writes there.</summary>
    private sealed class PersonalInbox : TalkKind
    {
        private const string Name = "personal_inbox_";

        public override bool Is(string id) => id.StartsWith(Name, StringComparison.Ordinal);

        public override IReadOnlyList<HqxId> MembersOf(Call call, string id) =>
            [Accounts.PlayerOf(new Pid(id[Name.Length..]))];

        public override Reply? Show(Call call, string id) =>
            IsOwn(call, id)
                ? Inbox.Show(
                    id,
                    call.Data.All(
                        $"select number, time, text from inbox_notes where player = {call.Player.Value} order by number",
                        row => Note(call, row.GetInt64(0), row.GetInt64(1), row.GetString(2))
                    )
                )
                : Reply.Refuse(403);

        public override Reply? Write(Call call, string id, ConversationParams sent)
        {
            if (!IsOwn(call, id))
                return Reply.Refuse(403);
            if (sent.Text is not { Length: <= LongestNote } text || IdOf(text) is not { Length: > 0 and <= 200 } note)
                return Reply.Refuse(400);
            return Inbox.Show(id, [Note(call, Leave(call, call.Player, note, text), call.Unix, text)]);
        }

        private bool IsOwn(Call call, string id) => MembersOf(call, id).Contains(call.Player);

        private static string? IdOf(string text)
        {
            try
            {
                return JObject.Parse(text).TextAt("id");
            }
            catch (JsonException)
            {
                return null;
            }
        }

        private static ConversationMessageResponse Note(Call call, long number, long time, string text) =>
            new()
            {
                MessageId = number,
                Pid = Accounts.PidOf(call.Player),
                CreationTime = time,
                Text = text,
            };
    }
}
