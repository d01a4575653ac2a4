using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Keeps what players have done with the puzzles of all days. Streaks follow from it.</summary>
internal static class PuzzleBook
{
    public const string Schema = """
        create table daily_puzzles (
            player integer not null references players on delete cascade,
            day integer not null,
            state integer not null,
            moves blob not null,
            has_bought integer not null,
            finished integer not null,
            was_member integer not null,
            primary key (player, day)
        ) without rowid;
        """;

    public static PlayedPuzzle? Find(Call call, HqxId player, DateTimeOffset day)
    {
        ComeBack(call, player, day);
        return Read(call, player, day, 1).FirstOrDefault(puzzle => puzzle.Day == day);
    }

    /// <summary>The one of a day that is over, if what the player did then still counts. He opened it on its day.</summary>
    public static PlayedPuzzle? FindLate(Call call, HqxId player, DateTimeOffset day) =>
        InTime.Counts(call, day.ToUnixTimeSeconds(), day.AddDays(1))
            ? Read(call, player, day, 1).FirstOrDefault(puzzle => puzzle.Day == day)
            : null;

    /// <summary>The last one that he finished.</summary>
    public static PlayedPuzzle? FindLastFinished(Call call, HqxId player) =>
        Read(call, player, DateTimeOffset.MaxValue, 2).FirstOrDefault(static puzzle => puzzle.IsOver);

    public static void Keep(Call call, HqxId player, PlayedPuzzle puzzle) =>
        call.Data.Run(
            $"""
            insert or replace into daily_puzzles values (
                {player.Value}, {puzzle.Day.ToUnixTimeSeconds()}, {puzzle.State}, {BackendJson.Write(puzzle.Moves)},
                {puzzle.HasBoughtRow}, {puzzle.Finished}, {puzzle.WasMember}
            )
            """
        );

    /// <summary>Solved day by day until now. Today's may still be open.</summary>
    public static int StreakOf(Call call, HqxId player, DateTimeOffset today, DateTimeOffset since)
    {
        var days = call.Data.All(
            $"""
            select day, state from daily_puzzles
            where player = {player.Value} and day between {since.ToUnixTimeSeconds()} and {today.ToUnixTimeSeconds()}
            order by day desc
            """,
            static row => (Day: row.GetInt64(0), State: (GuildsDailyPuzzleGameState)row.GetInt32(1))
        );
        var next = today;
        if (days.Count == 0 || days[0].Day != today.ToUnixTimeSeconds())
            next = today.AddDays(-1);
        else if (days[0].State is GuildsDailyPuzzleGameState.NotStarted or GuildsDailyPuzzleGameState.InProgress)
            (next, days) = (today.AddDays(-1), days[1..]);
        var streak = 0;
        foreach (var (day, state) in days)
        {
            if (day != next.ToUnixTimeSeconds() || state != GuildsDailyPuzzleGameState.Win)
                break;
            streak++;
            next = next.AddDays(-1);
        }
        return streak;
    }

    /// <summary>When the clock was ahead, the last puzzle from then is today's: nobody plays the same days twice.</summary>
    private static void ComeBack(Call call, HqxId player, DateTimeOffset today)
    {
        var day = today.ToUnixTimeSeconds();
        if (
            call.Data.Number($"select max(day) from daily_puzzles where player = {player.Value} and day > {day}")
            is not { } last
        )
            return;
        call.Data.Run($"delete from daily_puzzles where player = {player.Value} and day >= {day} and day <> {last}");
        call.Data.Run($"update daily_puzzles set day = {day} where player = {player.Value} and day = {last}");
    }

    /// <summary>The last ones first.</summary>
    public static List<PlayedPuzzle> Read(Call call, HqxId player, DateTimeOffset until, int count) =>
        call.Data.All(
            $"""
            select day, state, moves, has_bought, finished, was_member from daily_puzzles
            where player = {player.Value} and day <= {until.ToUnixTimeSeconds()} order by day desc limit {count}
            """,
            static row => new PlayedPuzzle(
                DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(0)),
                (GuildsDailyPuzzleGameState)row.GetInt32(1),
                BackendJson.Read<List<GuildsDailyPuzzleMoveData>>((byte[])row[2])!,
                row.GetBoolean(3),
                row.GetInt64(4),
                row.GetBoolean(5)
            )
        );
}
