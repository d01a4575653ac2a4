using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The clubs that are compared with each other this week.</summary>
internal sealed class LeagueBoard : Board
{
    public const string Name = "clubs_league";

    public override LeaderboardType? PrizeType => LeaderboardType.Guilds;

    public override bool Is(string name) => name == Name;

    public override BoardPage? Find(Call call, string name, long? id, int periodsBack)
    {
        if (id is not { } club || periodsBack > 0)
            return null;
        call.Feature<LeagueWeeks>().Look(call);
        if (Leagues.Find(call, new GuildId(club)) is not { } standing)
            return null;
        var week = LeagueWeeks.Current(call);
        return new BoardPage(
            $"{week.Number}.{standing.Board}",
            DateTimeOffset.FromUnixTimeSeconds(week.Began),
            DateTimeOffset.FromUnixTimeSeconds(week.Ends),
            [
                .. Leagues
                    .OnBoard(call, standing.Board)
                    .Select(static one => new BoardPage.Entry(one.Club.Value, one.Points)),
            ],
            standing.Tier
        );
    }

    /// <summary>Those of the clubs in which the player was when the weeks ended.</summary>
    public override IEnumerable<BoardPrize> FindPrizes(Call call)
    {
        call.Feature<LeagueWeeks>().Look(call);
        return call.Data.All(
            $"select week, place from league_places where player = {call.Player.Value} order by week desc",
            row =>
            {
                var (week, place) = (row.GetInt64(0), row.GetInt32(1));
                var prize = call.Options.Content.Rows<LeaguePrize>().FirstOrDefault(one => one.Place == place);
                return new BoardPrize($"{Name} {week}", prize?.Box, prize?.Coins);
            }
        );
    }
}
