using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Ends each week of the clubs' leagues once, whoever asks first and however the clock is set. Weeks in which the game
/// never ran are left out.
/// </summary>
internal sealed class LeagueWeeks : IBackendFeature
{
    private const string EndTask = "leagues.end";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table league_week (
                    number integer not null,
                    began integer not null,
                    ends integer not null,
                    played integer not null
                );
                create table league_prizes (
                    player integer primary key references players on delete cascade,
                    week integer not null,
                    place integer not null
                );
                """,
            // Nobody loses a week's prize because the next one has ended too.
            """
                create table league_places (
                    player integer not null references players on delete cascade,
                    week integer not null,
                    place integer not null,
                    primary key (player, week)
                ) without rowid;
                insert into league_places select player, week, place from league_prizes;
                drop table league_prizes;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Due(EndTask, Look);
        routes.Hqx.Post("guild/rollover", ShowStanding);
    }

    public void Begin(Call call)
    {
        if (call.Data.Number($"select number from league_week") is null)
            call.Data.Run($"insert into league_week values (0, 0, 0, 0)");
        if (Current(call).Number == 0)
            Open(call);
    }

    public static LeagueWeek Current(Call call) =>
        call.Data.All($"select number, began, ends, played from league_week", static row => new LeagueWeek(
            row.GetInt64(0),
            row.GetInt64(1),
            row.GetInt64(2),
            row.GetInt64(3)
        ))[0];

    /// <summary>Has the partners play what is due, and ends the week when its time has come.</summary>
    public void Look(Call call)
    {
        var week = Current(call);
        // The clock was ahead when the week began.
        if (week.Ends - call.Unix > LeagueWeek.Length)
            SetTimes(call, played: Math.Min(week.Played, call.Unix));
        else if (!call.Feature<PartnerLeague>().Play(call, week) && week.Ends <= call.Unix)
            End(call, week);
    }

    public static void SetPlayed(Call call, long time) => call.Data.Run($"update league_week set played = {time}");

    /// <summary>The partners have played since its beginning, however late somebody looks.</summary>
    private static void Open(Call call)
    {
        call.Data.Run($"update league_week set number = number + 1");
        SetTimes(call, played: GameDay.WeekOf(call.Now).ToUnixTimeSeconds());
    }

    private static void SetTimes(Call call, long played)
    {
        var start = GameDay.WeekOf(call.Now);
        var end = start.AddSeconds(LeagueWeek.Length);
        call.Data.Run(
            $"""
            update league_week
            set began = {start.ToUnixTimeSeconds()}, ends = {end.ToUnixTimeSeconds()}, played = {played}
            """
        );
        call.Later(end, EndTask, new { });
    }

    private static void End(Call call, LeagueWeek week)
    {
        // Whoever was away for weeks doesn't fall for it.
        var wasAway = call.Unix - week.Ends >= LeagueWeek.Length;
        foreach (var board in Leagues.Boards(call))
        foreach (var (place, club) in Leagues.OnBoard(call, board).Index())
            Rank(call, week, club, place + 1, wasAway);
        Open(call);
        Leagues.SeatAll(call);
        foreach (var club in Leagues.Boards(call).SelectMany(board => Leagues.OnBoard(call, board)))
            Leagues.TellStanding(call, club.Club);
    }

    private static void Rank(Call call, LeagueWeek week, Standing club, int place, bool wasAway)
    {
        var tiers = Leagues.Tiers(call);
        var at = tiers.Index().FirstOrDefault(tier => tier.Item.Id == club.Tier).Index;
        var (tier, result) =
            place <= tiers[at].Up && club.Points > 0 && at + 1 < tiers.Count
                ? (at + 1, GuildRolloverEvaluationSummary.Promoted)
            : place <= Leagues.BoardSize - tiers[at].Down || at == 0 || wasAway
                ? (at, GuildRolloverEvaluationSummary.Unchanged)
            : club.Points == 0 ? (at - 1, GuildRolloverEvaluationSummary.InactiveDemoted)
            : (at - 1, GuildRolloverEvaluationSummary.Demoted);
        HqxId[] people =
        [
            .. Clubs
                .MembersOf(call, club.Club)
                .Select(static member => member.Player)
                .Where(static player => !Partners.Has(player)),
        ];
        var accounts = string.Join(',', people.Select(Accounts.PidOf));
        Leagues.SetResult(call, club, tiers[tier].Id, result, week.Number, accounts);
        foreach (var player in people)
            call.Data.Run($"insert or replace into league_places values ({player.Value}, {week.Number}, {place})");
    }

    /// <summary>A client asks for it when its week is over. Until that is ranked, it has to ask again.</summary>
    private Reply ShowStanding(Call call)
    {
        if (Clubs.FindOf(call, call.Player) is not { } club)
            return Reply.Refuse(404);
        Look(call);
        return Current(call).Ends <= call.Unix
            ? Reply.Refuse(503) with
            {
                KeepsChanges = true,
            }
            : Reply.With(new GuildMetaData { GuildLeaderboard = Leagues.Describe(call, club.Id) });
    }
}
