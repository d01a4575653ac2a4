using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Knows in which tier each club plays, and against whom. People's clubs stand together on boards of ten, and those of
/// practice partners fill what is left there.
/// </summary>
internal sealed class Leagues : IBackendFeature
{
    public const int BoardSize = 10;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table league_clubs (
                    club integer primary key references clubs on delete cascade,
                    tier text not null,
                    board integer not null default 0,
                    result integer not null default 0,
                    ranked integer not null default 0,
                    members text not null default ''
                );
                create index league_clubs_by_board on league_clubs (board);
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Boards.Add(new LeagueBoard());
        routes.Boards.Add(new LeagueMembersBoard());
        routes.On<ClubShown>(static (call, news) => news.Meta.GuildLeaderboard = Describe(call, news.Club));
        routes.On<ClubJoined>(
            static (call, news) =>
            {
                Add(call, news.Club);
                if (!Partners.Has(news.Player))
                    Seat(call, news.Club);
            }
        );
        routes.Status("Leagues", static call =>
            call.Data.All($"select tier, count(*) from league_clubs group by tier", static row => new StatusRow(
                row.GetString(0),
                row.GetInt64(1)
            ))
        );
    }

    /// <summary>Clubs may be older than the leagues.</summary>
    public void Begin(Call call)
    {
        foreach (var club in Clubs.All(call))
        {
            Add(call, club.Id);
            if (HasPeople(call, club.Id))
                Seat(call, club.Id);
        }
    }

    public static IReadOnlyList<LeagueTier> Tiers(Call call) => call.Options.Content.Rows<LeagueTier>();

    public static Standing? Find(Call call, GuildId club) => All(call, club, null).SingleOrDefault();

    /// <summary>The best first; of equals, who has come so far sooner.</summary>
    public static IReadOnlyList<Standing> OnBoard(Call call, long board) => All(call, null, board);

    /// <summary>The boards on which people's clubs stand.</summary>
    public static IReadOnlyList<long> Boards(Call call) =>
        call.Data.All($"select distinct board from league_clubs where board > 0 order by board", static row =>
            row.GetInt64(0)
        );

    public static bool HasPeople(Call call, GuildId club) =>
        Clubs.MembersOf(call, club).Any(static member => !Partners.Has(member.Player));

    public static void SetResult(
        Call call,
        Standing club,
        string tier,
        GuildRolloverEvaluationSummary result,
        long week,
        string members
    ) =>
        call.Data.Run(
            $"""
            update league_clubs set tier = {tier}, result = {result}, ranked = {week}, members = {members}
            where club = {club.Club.Value}
            """
        );

    /// <summary>Each week compares others.</summary>
    public static void SeatAll(Call call)
    {
        call.Data.Run($"update league_clubs set board = 0");
        GuildId[] clubs = [.. Clubs.All(call).Select(static club => club.Id).Where(club => HasPeople(call, club))];
        // Those of people first, so that they meet each other.
        foreach (var club in clubs)
            SeatOne(call, club);
        foreach (var board in Boards(call))
            Fill(call, board);
    }

    /// <summary>Tells the club's people how it stands now.</summary>
    public static void TellStanding(Call call, GuildId club) =>
        ClubNews.TellMeta(call, club, new GuildMetaData { GuildLeaderboard = Describe(call, club) });

    public static GuildMetaLeaderboard? Describe(Call call, GuildId club) =>
        Find(call, club) is { } standing
            ? new()
            {
                LeaderboardTemplateName = LeagueBoard.Name,
                MemberLeaderboardTemplateName = LeagueMembersBoard.Name,
                Tier = standing.Tier,
                LastEvaluationPeriod = standing.Ranked,
                PreviousLeaderboardTemplateName = standing.Ranked == 0 ? null : LeagueBoard.Name,
                PreviousMemberLeaderboardTemplateName = standing.Ranked == 0 ? null : LeagueMembersBoard.Name,
                LastEvaluationSummary = standing.Result.WrapStringEnum(),
                MembersAtRollover = [.. standing.Members.Split(',', StringSplitOptions.RemoveEmptyEntries)],
            }
            : null;

    private static void Add(Call call, GuildId club)
    {
        if (Tiers(call) is [var lowest, ..])
            call.Data.Run($"insert or ignore into league_clubs (club, tier) values ({club.Value}, {lowest.Id})");
    }

    /// <summary>People come into a club whose board has to be worth looking at.</summary>
    private static void Seat(Call call, GuildId club)
    {
        if (SeatOne(call, club) is { } board)
            Fill(call, board);
    }

    /// <returns>The board; none when the club had one.</returns>
    private static long? SeatOne(Call call, GuildId club)
    {
        if (Find(call, club) is not { Board: 0 } standing)
            return null;
        var board = call.Data.Number(
            $"""
            select board from league_clubs where tier = {standing.Tier} and board > 0
            group by board having count(*) < {BoardSize} order by board limit 1
            """
        )
            ?? (call.Data.Number($"select max(board) from league_clubs") ?? 0) + 1;
        call.Data.Run($"update league_clubs set board = {board} where club = {club.Value}");
        return board;
    }

    /// <summary>Clubs of partners come from other tiers for it, the nearest first.</summary>
    private static void Fill(Call call, long board)
    {
        var here = OnBoard(call, board);
        var tier = here[0].Tier;
        var tiers = Tiers(call).Select(static one => one.Id).ToList();
        var others = OnBoard(call, 0)
            .OrderBy(club => Math.Abs(tiers.IndexOf(club.Tier) - tiers.IndexOf(tier)))
            .Take(BoardSize - here.Count);
        foreach (var club in others)
            call.Data.Run($"update league_clubs set board = {board}, tier = {tier} where club = {club.Club.Value}");
    }

    private static List<Standing> All(Call call, GuildId? club, long? board)
    {
        var week = LeagueWeeks.Current(call).Number;
        return call.Data.All(
            $"""
            select league_clubs.club, tier, board, ifnull(sum(count), 0) as points, result, ranked, members
            from league_clubs left join trophies on trophies.club = league_clubs.club and week = {week}
            where ({club?.Value} is null or league_clubs.club = {club?.Value}) and ({board} is null or board = {board})
            group by league_clubs.club order by points desc, max(time), league_clubs.club
            """,
            static row => new Standing(
                new GuildId(row.GetInt64(0)),
                row.GetString(1),
                row.GetInt64(2),
                row.GetInt64(3),
                (GuildRolloverEvaluationSummary)row.GetInt32(4),
                row.GetInt64(5),
                row.GetString(6)
            )
        );
    }
}
