/*
 * Adds up the points of stored moves by week and ranks players in groups of limited size, with
 * prizes for finished weeks. Count writes week_points on each MoveStored event; the private Find
 * reads a player's group from it, both for the page that clients ask for and for FindPrizes.
 * ShowFriends ranks the players a client names, whatever their groups. Leave hides the player and
 * notes the week in standings_left, which limits the past weeks he can still see and win from.
 * Weeks are keyed by the Unix seconds of their start throughout.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Who makes the most points in a week, among all and among friends. Players can keep off both.</summary>
internal sealed class WeeklyBoard : Board, IBackendFeature
{
    private const string Experiment = "lxo3_rewarded_leaderboard";
    /// <summary>
    /// Also begins the source of each prize, by which taken prizes are remembered: another name
    /// would make them look untaken.
    /// </summary>
    private const string Name = "weekly_points";
    /// <summary>
    /// Looked at only when a player joins, so a change leaves existing groups as they are.
    /// </summary>
    private const int BucketSize = 30;
    private const int DaysOfWeek = 7;
    private const string BoardOfFriends = "global_leaderboard_this_week_total_points";

    public override LeaderboardType? PrizeType => LeaderboardType.RewardedLeaderboard;

    /// <summary>
    /// A player has one row a week, and its bucket stays as it was at his first points. The column
    /// reached holds when he last gained points and settles ties. In standings_left only the latest
    /// leaving is kept.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table week_points (
                    player integer not null references players on delete cascade,
                    week integer not null,
                    bucket integer not null,
                    points integer not null,
                    reached integer not null,
                    primary key (player, week)
                ) without rowid;
                create index week_points_by_bucket on week_points (week, bucket);
                """,
            """
                create table standings_left (
                    player integer primary key references players on delete cascade,
                    week integer not null
                );
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Boards.Add(this);
        routes.Hqx.Get("leaderboard", ShowFriends);
        routes.Hqx.Delete("leaderboard/remove_from_board", Leave);
        routes.On<MoveStored>(Count);
        // Fills in only a missing setting, in line with IsShown, which counts a player without one
        // as shown.
        routes.On<PlayerDataShown>(static (_, news) => news.Data.LeaderboardShowUser ??= true);
        routes.On<GamesPolled>(static (call, news) => news.User.LeaderboardShowUser = IsShown(call, call.Player));
    }

    public override bool Is(string name) => name == Name;

    /// <summary>
    /// Each page is the group of some player, so without an id there is none to show. The id from
    /// outside is first turned into the player's inner one.
    /// </summary>
    public override BoardPage? Find(Call call, string name, long? id, int periodsBack) =>
        id is { } account ? Find(call, Accounts.PlayerOf(new Pid(account)), periodsBack) : null;

    public override IEnumerable<BoardPrize> FindPrizes(Call call)
    {
        var self = Accounts.PidOf(call.Player).Value;
        // Walks back until no week is left. Weeks that win nothing are returned too, with a null
        // package, so that they can be settled like the others.
        for (var back = 1; Find(call, call.Player, back) is { } page; back++)
        {
            // First always finds the player, since Find keeps him on his own page even when he is
            // hidden.
            var (rank, entry) = page.Entries.Index().First(entry => entry.Item.Id == self);
            yield return new($"{Name} {page.Start.ToUnixTimeSeconds()}", PrizeOf(call, rank, entry.Score));
        }
    }

    /// <summary>Who stays away for some weeks finds the last one in which he played.</summary>
    private static BoardPage? Find(Call call, HqxId player, int periodsBack)
    {
        // A hidden player is on no current page, and his past ones are for himself alone. They end
        // before the week in which he left; if no leaving is noted, the end is 0 and nothing
        // matches.
        var now = WeekOf(call);
        var isShown = IsShown(call, player);
        if (!isShown && (periodsBack == 0 || player != call.Player))
            return null;
        // What had ended before he left has still won something.
        var end = isShown ? now : WeekOfLeaving(call) ?? 0;
        // Going back counts weeks with points, not calendar weeks. With rows for this week, the
        // last one and one five weeks ago, 1 finds the last week and 2 the one five weeks ago. A
        // negative number fits neither condition and finds nothing.
        var weeks = call.Data.All(
            $"""
            select week, bucket from week_points
            where player = {player.Value} and ({periodsBack} = 0 and week = {now} or {periodsBack} > 0 and week < {end})
            order by week desc limit 1 offset {Math.Max(0, periodsBack - 1)}
            """,
            static row => (Week: row.GetInt64(0), Bucket: row.GetInt64(1))
        );
        if (weeks is not [var (week, bucket)])
            return null;
        // On equal points whoever got there earlier stands higher; the player's id keeps the order
        // fixed if even that is equal.
        var entries = call.Data.All(
            $"""
            select player, points from week_points where week = {week} and bucket = {bucket}
            order by points desc, reached, player
            """,
            static row => (Player: new HqxId(row.GetInt64(0)), Points: row.GetInt64(1))
        );
        var start = DateTimeOffset.FromUnixTimeSeconds(week);
        // Hidden players are dropped before anybody counts ranks, so those behind them move up.
        return new BoardPage(
            $"{bucket}",
            start,
            start.AddDays(DaysOfWeek),
            [
                .. entries
                    .Where(entry => entry.Player == player || IsShown(call, entry.Player))
                    .Select(static entry => new BoardPage.Entry(Accounts.PidOf(entry.Player).Value, entry.Points)),
            ]
        );
    }

    /// <summary>
    /// The rank counts from 0. Without the experiment in the content no place wins anything.
    /// </summary>
    private static string? PrizeOf(Call call, int rank, long points) =>
        call.Options.Content.Experiments.TryGetValue(Experiment, out var experiment)
            ? RankRewards.Find(
                experiment.Variables.GetValueOrDefault("rank_rewards"),
                experiment.Variables.GetValueOrDefault("reward_points"),
                rank,
                points
            )
            : null;

    private static long WeekOf(Call call) => GameDay.WeekOf(call.Now).ToUnixTimeSeconds();

    /// <summary>
    /// The setting reads as 1, 0 or null when absent, and "is not 0" is true for null as well, so
    /// players are shown until they object. An unknown player has no row and counts as hidden.
    /// </summary>
    private static bool IsShown(Call call, HqxId player) =>
        call.Data.Number(
            $"select 1 from players where id = {player.Value} and json_extract(cast(settings as text), '$.leaderboard_show_user') is not 0"
        )
            is not null;

    private static long? WeekOfLeaving(Call call) =>
        call.Data.Number($"select week from standings_left where player = {call.Player.Value}");

    private static void Count(Call call, MoveStored news)
    {
        // Moves without points are skipped, so they neither put a player into a group nor touch
        // the time that settles ties.
        if (news.Game.Kind.Type is not (GameType.Classic or GameType.FastPlay) || news.Facts.Score <= 0)
            return;
        var week = WeekOf(call);
        // Run tells how many rows changed: 0 means these are the player's first points of the
        // week, and he needs a group.
        var gained = call.Data.Run(
            $"""
            update week_points set points = points + {news.Facts.Score}, reached = {call.Unix}
            where player = {news.Player.Value} and week = {week}
            """
        );
        if (gained > 0)
            return;
        // Only the newest group is filled. The first player of a week finds no maximum and starts
        // group 0; once that has 30 rows, the next player opens group 1.
        var last = call.Data.Number($"select max(bucket) from week_points where week = {week}") ?? 0;
        var size = call.Data.Number($"select count(*) from week_points where week = {week} and bucket = {last}");
        call.Data.Run(
            $"""
            insert into week_points values (
                {news.Player.Value}, {week}, {(size < BucketSize ? last : last + 1)}, {news.Facts.Score}, {call.Unix}
            )
            """
        );
    }

    private static Reply ShowFriends(Call call)
    {
        if (call.Question.Query("board") != BoardOfFriends)
            return Reply.Refuse(404);
        var week = WeekOf(call);
        // Those without points this week stay in with 0. The sort is stable, so equal points keep
        // the order in which the client sent the ids, and ranks start at 0.
        var leaders = call
            .Question.QueryList("ids")
            .Select(static id => new HqxId(id))
            .Distinct()
            .Where(id => IsShown(call, id))
            .Select(id =>
                (
                    Id: id,
                    Points: call.Data.Number(
                        $"select points from week_points where player = {id.Value} and week = {week}"
                    ) ?? 0
                )
            )
            .OrderByDescending(static leader => leader.Points)
            .Select(
                static (leader, rank) =>
                    new LeaderboardUserResponse
                    {
                        Member = $"{leader.Id}",
                        Score = leader.Points,
                        Rank = rank,
                    }
            )
            .ToList();
        return Reply.With(
            new LeaderboardFetchResponse
            {
                Leaders = leaders,
                Size = leaders.Count,
                ResetAt = $"{DateTimeOffset.FromUnixTimeSeconds(week):O}",
                ResetAtLongTimestamp = week,
            }
        );
    }

    /// <summary>Clients send the setting first, so who is seen on purpose by now has changed his mind.</summary>
    private static Reply Leave(Call call)
    {
        // Writes false also where the setting is absent, but leaves an explicit true alone. The
        // json call stores a real false rather than a text, which IsShown would not read as 0.
        call.Data.Run(
            $"""
            update players set settings = cast(json_set(cast(settings as text), '$.leaderboard_show_user', json('false')) as blob)
            where id = {call.Player.Value} and json_extract(cast(settings as text), '$.leaderboard_show_user') is not 1
            """
        );
        // Written even if the setting stayed true. Should the player be hidden, Find ends his past
        // weeks before this one, so the week of leaving itself wins nothing while he stays hidden.
        call.Data.Run($"insert or replace into standings_left values ({call.Player.Value}, {WeekOf(call)})");
        return Reply.Done;
    }
}
