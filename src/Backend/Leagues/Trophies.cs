using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What players win for their clubs. It lifts these in their leagues.</summary>
internal sealed class Trophies : IBackendFeature
{
    /// <summary>Games with the same person that bring some at their end within a day.</summary>
    private const int MostWithOne = 5;
    private const string EndOfGame = "end of game ";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table trophies (
                    player integer not null references players on delete cascade,
                    source text not null,
                    club integer not null references clubs on delete cascade,
                    week integer not null,
                    count integer not null,
                    time integer not null,
                    primary key (player, source)
                ) without rowid;
                create index trophies_by_club on trophies (club, week);
                """,
            """
                create table waiting_trophies (
                    player integer not null references players on delete cascade,
                    source text not null,
                    count integer not null,
                    primary key (player, source)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<MoveStored>(CountPoints);
        routes.On<GameEnded>(CountEnd);
        routes.On<SoloGameCounted>(CountStars);
        routes.On<SceneSeen>(
            static (call, seen) =>
            {
                if (seen.Surface == WatchToEarnSurfacingPoint.GuildLeaderboard)
                    Give(call, seen.Player, $"scene {call.Unix}", RulesOf(call).Scene);
            }
        );
        routes.On<ProductGiven>(
            static (call, given) =>
            {
                if (given.Line.ProductType != CoinProductType.GuildTrophy)
                    return;
                given.IsKept = true;
                Give(call, given.Player, given.Source, given.Line.Quantity, given.Earned);
            }
        );
        routes.On<ClubJoined>(Bring);
    }

    public static TrophyRules RulesOf(Call call) =>
        call.Options.Content.Rows<TrophyRules>() is [var rules, ..] ? rules : new();

    /// <returns>False when the player is in no club, or has got them already.</returns>
    public static bool Add(Call call, HqxId player, string source, int count, DateTimeOffset time) =>
        count > 0
        && call.Data.Run(
            $"""
            insert or ignore into trophies
            select player, {source}, club, {LeagueWeeks.Current(call).Number}, {count}, {time.ToUnixTimeSeconds()}
            from club_members where player = {player.Value}
            """
        ) > 0;

    /// <param name="from">In seconds of Unix time.</param>
    /// <param name="to">Not included.</param>
    public static int CountWon(Call call, HqxId player, long from, long to) =>
        (int)
            call.Data.Number(
                $"select coalesce(sum(count), 0) from trophies where player = {player.Value} and time >= {from} and time < {to}"
            )!;

    /// <summary>Has the people of all clubs on a board look at it again.</summary>
    public static void Tell(Call call, long board)
    {
        foreach (var club in Leagues.OnBoard(call, board))
            call.Push(
                Clubs.MembersOf(call, club.Club).Select(static member => member.Player),
                "hqx|guilds|trophies",
                new HubletHqxGuildsTrophiesResponse
                {
                    GuildId = $"{club.Club}",
                    Type = new(GuildsTrophiesMessageType.TrophyUpdate),
                    Trophies = club.Points,
                }
            );
    }

    /// <summary>Whoever wins some without a club brings them to the next one.</summary>
    private static void Give(Call call, HqxId player, string source, int count, DateTimeOffset? earned = null)
    {
        if (Clubs.JoinedAt(call, player) is null)
            call.Data.Run(
                $"""
                insert into waiting_trophies values ({player.Value}, {source}, {count})
                on conflict do update set count = count + excluded.count
                """
            );
        else
            Clubs.AddTrophies(call, player, source, count, earned);
    }

    private static void Bring(Call call, ClubJoined joined)
    {
        var waiting = call.Data.All(
            $"select source, count from waiting_trophies where player = {joined.Player.Value}",
            static row => (Source: row.GetString(0), Count: row.GetInt32(1))
        );
        call.Data.Run($"delete from waiting_trophies where player = {joined.Player.Value}");
        foreach (var (source, count) in waiting)
            Clubs.AddTrophies(call, joined.Player, source, count);
    }

    private static void CountPoints(Call call, MoveStored news)
    {
        if (!news.Game.Kind.IsClassic)
            return;
        var after = news.Game.Moves.Where(move => move.UserId == news.Player).Sum(static move => move.Points);
        var won = RulesOf(call).TrophiesForPoints(after - news.Move.Points, after);
        Clubs.AddTrophies(call, news.Player, $"points in game {news.Game.Id}, move {news.Move.MoveIndex}", won);
    }

    /// <summary>Each ladder counts anew. Those of a weekend have no steps.</summary>
    private static void CountStars(Call call, SoloGameCounted news)
    {
        if (!news.Sequence.Theme.IsFlash)
            Clubs.AddTrophies(
                call,
                news.Player,
                $"solo {news.Sequence.Id}, {news.Stars} stars",
                RulesOf(call).TrophiesForStars(news.StarsBefore, news.Stars),
                news.Time
            );
    }

    private static void CountEnd(Call call, GameEnded news)
    {
        var (rules, game) = (RulesOf(call), news.Game);
        if (game.Data.SoloChallengeExtraData?.GoalAbsoluteIndex is { } opponent)
        {
            if (news is { IsGivenUp: false } && news.Winner == game.Players[^1])
                Clubs.AddTrophies(
                    call,
                    news.Winner,
                    $"solo game {game.Id}",
                    rules.SoloTrophies.ElementAtOrDefault(opponent)
                );
        }
        else if (game.Kind.IsClassic && game.Moves.Count(static move => move.IsWord) >= rules.FewestMoves)
            foreach (var player in game.Players.Where(player => !HasEnoughWith(call, player, game.OpponentOf(player))))
                Clubs.AddTrophies(call, player, $"{EndOfGame}{game.Id}", rules.TrophiesAtEnd(news.Winner == player));
    }

    private static bool HasEnoughWith(Call call, HqxId player, HqxId opponent) =>
        !Partners.Has(opponent)
        && call.Data.Number(
            $"""
            select count(*) from trophies join seats on source = {EndOfGame} || game
            where trophies.player = {player.Value} and seats.player = {opponent.Value}
                and abs(time - {call.Unix}) < {TimeUtils.DayInSeconds}
            """
        ) >= MostWithOne;
}
