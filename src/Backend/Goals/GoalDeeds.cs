using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How often a player has done, day by day, what goals ask for and nobody else keeps the time of.</summary>
internal sealed class GoalDeeds : IBackendFeature
{
    private const string Rematch = "Rematch";

    /// <summary>In the names of games with somebody whom the player was offered.</summary>
    private static readonly string[] Suggested = ["Discover", "PickMyMatch", "OneClickPmm", "Motd"];

    public static IReadOnlySet<ChallengeGoalType> Kinds { get; } =
        new HashSet<ChallengeGoalType>
        {
            ChallengeGoalType.CasualGames,
            ChallengeGoalType.ClaimDailyGoals,
            ChallengeGoalType.ClaimPersonalDailyGoals,
            ChallengeGoalType.ClassicGameWords,
            ChallengeGoalType.ClubMatesMove,
            ChallengeGoalType.DiscoverGamesCreated,
            ChallengeGoalType.NewGamesCreated,
            ChallengeGoalType.NewPeople,
            ChallengeGoalType.RematchGamesCreated,
            ChallengeGoalType.WordSearchGamesComplete,
        };

    public IReadOnlyList<string> Schema =>
        [
            """
                create table goal_deeds (
                    player integer not null references players on delete cascade,
                    day integer not null,
                    kind integer not null,
                    count integer not null,
                    primary key (player, day, kind)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<MoveStored>(Note);
        routes.On<GameCreated>(Note);
        routes.On<PuzzleSolved>(Note);
        routes.On<ItemClaimed>(Note);
    }

    /// <summary>Days that have begun in this time.</summary>
    public static int Count(
        Call call,
        HqxId player,
        ChallengeGoalType kind,
        DateTimeOffset since,
        DateTimeOffset until
    ) =>
        (int?)
            call.Data.Number(
                $"""
                select sum(count) from goal_deeds
                where player = {player.Value} and kind = {(int)kind}
                    and day >= {since.ToUnixTimeSeconds()} and day < {until.ToUnixTimeSeconds()}
                """
            )
        ?? 0;

    private static void Note(Call call, MoveStored news)
    {
        if (Partners.Has(news.Player) || news.Facts.Words is not { Count: > 0 } words)
            return;
        if (news.Game.Kind.IsClassic)
            Add(call, news.Player, ChallengeGoalType.ClassicGameWords, words.Count);
        if (Clubs.AreMates(call, news.Player, news.Game.OpponentOf(news.Player)))
            Add(call, news.Player, ChallengeGoalType.ClubMatesMove);
    }

    private static void Note(Call call, GameCreated news)
    {
        var (game, player) = (news.Game, call.Player);
        if (!game.Kind.IsClassic || !IsWanted(call, game))
            return;
        Add(call, player, ChallengeGoalType.NewGamesCreated);
        if (!HaveMet(call, game))
            Add(call, player, ChallengeGoalType.NewPeople);
        if (game.CreateType.Contains(Rematch, StringComparison.Ordinal))
            Add(call, player, ChallengeGoalType.RematchGamesCreated);
        if (Suggested.Any(name => game.CreateType.Contains(name, StringComparison.Ordinal)))
            Add(call, player, ChallengeGoalType.DiscoverGamesCreated);
    }

    /// <summary>
    /// The player's client also asks for games by itself: invitations of practice partners, in which he isn't the first,
    /// and after a pause a rematch between people that follows no game.
    /// </summary>
    private static bool IsWanted(Call call, StoredGame game)
    {
        if (!game.CreateType.Contains(Rematch, StringComparison.Ordinal))
            return game.Players[0] == call.Player;
        return game.Players.Contains(call.Player)
            && (
                game.Players.Any(Partners.Has)
                || call.Data.Number($"select rematch_of from games where id = {game.Id}") is not null
            );
    }

    private static void Note(Call call, PuzzleSolved news)
    {
        Add(call, news.Player, ChallengeGoalType.CasualGames, news.Count, news.Time);
        if (news.IsWordSearch)
            Add(call, news.Player, ChallengeGoalType.WordSearchGamesComplete, time: news.Time);
    }

    private static void Note(Call call, ItemClaimed news)
    {
        if (!PersonalGoals.IsGoalOfDay(news))
            return;
        Add(call, news.Player, ChallengeGoalType.ClaimDailyGoals, time: news.Time);
        Add(call, news.Player, ChallengeGoalType.ClaimPersonalDailyGoals, time: news.Time);
    }

    private static void Add(
        Call call,
        HqxId player,
        ChallengeGoalType kind,
        int count = 1,
        DateTimeOffset? time = null
    ) =>
        call.Data.Run(
            $"""
            insert into goal_deeds values (
                {player.Value}, {GameDay.Of(time ?? call.Now).ToUnixTimeSeconds()}, {(int)kind}, {count}
            )
            on conflict do update set count = count + excluded.count
            """
        );

    private static bool HaveMet(Call call, StoredGame game) =>
        call.Data.Number(
            $"""
            select 1 from seats mine join seats theirs on theirs.game = mine.game
            where mine.player = {call.Player.Value} and theirs.player = {game.OpponentOf(call.Player).Value}
                and mine.game != {game.Id}
            """
        )
            is not null;
}
