using Lexaloo.Common.Players;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What players find wrong with others. Each report keeps a copy of what it is about, since the other may change or delete
/// that.
/// </summary>
internal sealed class Reports : IBackendFeature
{
    private const int LongestText = 2000;
    private const int Categories = 9;

    /// <summary>By one player about another within a day.</summary>
    private const int MostInDay = 10;

    /// <summary>About one player, by all together.</summary>
    private const int MostKept = 100;

    private const int MostMessages = 20;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table reports (
                    id integer primary key,
                    time integer not null,
                    reporter integer,
                    email text,
                    reported integer not null,
                    service text not null,
                    categories text not null,
                    reason text not null,
                    evidence text,
                    picture blob
                )
                """,
            // Each picture lies here once, however many reports name it.
            """
                create table report_pictures (name text primary key, content blob not null) without rowid;
                insert into report_pictures select id, picture from reports where picture is not null;
                update reports set picture = cast(id as text) where picture is not null;
                """,
            "alter table reports add messages text not null default ''",
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("abuse_reports/categories", call => Reply.With(CategoriesOf(call)));
        routes.Hqx.Post("abuse_reports", Add);
        routes.Plain.Get("_local/report_pictures/{name}", ShowPicture, open: true);
        routes.Status("Reports", call => call.Data.All(
                $"""
                select service, reported, categories, reason, ifnull(evidence, ''), time, reporter,
                    ifnull(email, ''), ifnull(picture, ''), messages
                from reports order by id desc
                """,
                row => new StatusRow(
                    $"{row.GetString(0)} of {Accounts.NumbersOf(new HqxId(row.GetInt64(1)))}",
                    $"{row.GetString(2)}: {row.GetString(3)} [{row.GetString(4)}]"
                        + $" {DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(5)):u} by {(
                            row[6] is long reporter ? Accounts.NumbersOf(new HqxId(reporter)) : "somebody"
                        )}"
                        + (row.GetString(7) is { Length: > 0 } email ? $", {email}" : "")
                        + (row.GetString(8) is { Length: > 0 } picture ? $", _local/report_pictures/{picture}" : "")
                        + (row.GetString(9) is { Length: > 0 } messages ? $", who last got: {messages}" : "")
                )
            ));
    }

    /// <summary>Who reported something is gone, but what was reported stays.</summary>
    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"update reports set reporter = null, email = null where reporter = {player.Value}");

    private static Dictionary<string, string> CategoriesOf(Call call) =>
        Enumerable.Range(1, Categories).ToDictionary(id => $"{id}", id => call.Text($"report_category_{id}"));

    private static Reply Add(Call call)
    {
        var report = call.Question.Read<CreateReportParams>();
        var reported = Accounts.PlayerOf(report.ReportedVrid);
        var categories = report.Categories?.Keys.Intersect(CategoriesOf(call).Keys).Order().ToList() ?? [];
        if (
            categories.Count == 0
            || new[] { report.Reason, report.Email, report.Service }.Any(static text =>
                !VisibleText.Fits(text ?? "", LongestText)
            )
        )
            return Reply.Refuse(422);
        if (call.Feature<Players>().Find(call, reported) is not { } player)
            return Reply.Refuse(404);
        if (CountToday(call, reported) >= MostInDay)
            return Reply.Refuse(409, "You have reported this player often enough today.");
        KeepPicture(call, reported);
        var evidence = report.Service switch
        {
            "conversation" => FindMessage(call, report, reported),
            "guilds" => DescribeClub(call, report),
            _ => NameOf(player, Players.ProfileOf(call, reported)),
        };
        var reasons = categories.Select(id => call.Options.Content.Texts.Find("en", $"report_category_{id}"));
        call.Data.Run(
            $"""
            insert into reports (
                time, reporter, email, reported, service, categories, reason, evidence, messages, picture
            )
            values (
                {call.Unix}, {call.Player.Value}, {report.Email}, {reported.Value}, {report.Service ?? ""},
                {string.Join(", ", reasons)}, {report.Reason ?? ""},
                {evidence}, {(
                report.Service == "guilds" ? "" : LatestOf(call, reported)
            )}, (select name from photos where player = {reported.Value})
            )
            """
        );
        DropOldest(call, reported);
        return Reply.Done;
    }

    /// <summary>Those of whoever has reported the player most often go first, so that nobody pushes out what others say.</summary>
    private static void DropOldest(Call call, HqxId reported)
    {
        var dropped = call.Data.Run(
            $"""
            delete from reports where id in (
                select id from (
                    select id, row_number() over (partition by reporter order by id desc) as age
                    from reports where reported = {reported.Value}
                )
                order by age, id desc limit -1 offset {MostKept}
            )
            """
        );
        if (dropped > 0)
            call.Data.Run(
                $"delete from report_pictures where name not in (select picture from reports where picture is not null)"
            );
    }

    /// <summary>Only the latest of each player: with new ones he could fill the disk.</summary>
    private static void KeepPicture(Call call, HqxId reported)
    {
        if (
            call.Data.Run(
                $"insert or ignore into report_pictures select name, content from photos where player = {reported.Value}"
            ) > 0
        )
            call.Data.Run(
                $"""
                delete from report_pictures where name in (select picture from reports where reported = {reported.Value})
                """
            );
    }

    private static long CountToday(Call call, HqxId reported) =>
        call.Data.Number(
            $"""
            select count(*) from reports
            where reported = {reported.Value} and reporter = {call.Player.Value}
                and abs(time - {call.Unix}) < {TimeUtils.DayInSeconds}
            """
        ) ?? 0;

    /// <summary>In full, and that by which the player is found.</summary>
    private static string NameOf(UserResponse player, Profile? profile) =>
        string.Join(
            ", ",
            new[] { PersonName.Full(profile?.FirstName, profile?.LastName, player.Name), player.Name }.Distinct()
        );

    /// <summary>The picture may have been taken down since, so only who may see the status page gets it.</summary>
    private static Reply ShowPicture(Call call) =>
        !StatusPage.IsOpenTo(call) ? Reply.Refuse(403)
        : call.Data.All($"select content from report_pictures where name = {call.Question.Path("name")}", static row =>
            (byte[])row[0]
        )
            is [var picture]
        && PictureHead.Read(picture) is { } head
            ? new Reply(200, picture) { ContentType = head.Type }
        : Reply.Refuse(404);

    /// <summary>Only what the reporter could read.</summary>
    private static string? FindMessage(Call call, CreateReportParams report, HqxId sender) =>
        call.Data.Text(
            $"""
            select ifnull(original, text) from talk_messages join talk_members using (talk)
            where talk = {report.ConversationId} and number = {report.MessageId} and sender = {sender.Value}
                and player = {call.Player.Value}
            """
        );

    /// <summary>What he has written to the reporter alone. One message says little of somebody who doesn't stop.</summary>
    private static string LatestOf(Call call, HqxId sender) =>
        string.Join(
            ' ',
            call.Data.All(
                    $"""
                    select ifnull(original, text) from talk_messages
                    where talk = {PairTalk.IdOf(call.Player, sender)} and sender = {sender.Value}
                    order by number desc limit {MostMessages}
                    """,
                    static row => $"“{row.GetString(0)}”"
                )
                .Reverse<string>()
        );

    /// <summary>The club's leader may change both.</summary>
    private static string? DescribeClub(Call call, CreateReportParams report) =>
        Clubs.Find(call, new GuildId(report.GuildId))?.ToData(call).Attributes is { } looks
            ? $"{looks.Name}: {looks.Description}"
            : null;
}
