using System.Globalization;

namespace Lexaloo.Backend;

/// <summary>What each member has won for his club this week. Every club has such a board, named with its id.</summary>
internal sealed class LeagueMembersBoard : Board
{
    public const string Name = "clubs_members";
    private const string Start = $"{Name}---";

    public override bool Is(string name) => name.StartsWith(Start, StringComparison.Ordinal);

    public override BoardPage? Find(Call call, string name, long? id, int periodsBack)
    {
        if (
            periodsBack > 0
            || !long.TryParse(name[Start.Length..], NumberStyles.None, CultureInfo.InvariantCulture, out var club)
            || Clubs.Find(call, new GuildId(club))?.ShowsMembers(call) != true
        )
            return null;
        var week = LeagueWeeks.Current(call);
        return new BoardPage(
            $"{week.Number}",
            DateTimeOffset.FromUnixTimeSeconds(week.Began),
            DateTimeOffset.FromUnixTimeSeconds(week.Ends),
            call.Data.All(
                $"""
                select club_members.player, ifnull(sum(count), 0) as points from club_members
                left join trophies on trophies.player = club_members.player and trophies.club = club_members.club
                    and week = {week.Number}
                where club_members.club = {club} group by club_members.player order by points desc, max(time)
                """,
                static row => new BoardPage.Entry(Accounts.PidOf(new HqxId(row.GetInt64(0))).Value, row.GetInt64(1))
            )
        );
    }
}
