namespace Lexaloo.Backend;

/// <summary>Notes when players opened the puzzles of a day, since nobody can solve one that he hasn't seen.</summary>
internal sealed class OpenedPuzzles : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table opened_puzzles (
                    player integer not null references players on delete cascade,
                    puzzle text not null,
                    time integer not null,
                    primary key (player, puzzle)
                ) without rowid;
                create table unnoted_puzzles (until integer not null);
                insert into unnoted_puzzles select 0 from players limit 1;
                """,
        ];

    /// <summary>Those who played before the notes began may have opened a puzzle on that day.</summary>
    public void Begin(Call call) =>
        call.Data.Run(
            $"update unnoted_puzzles set until = {GameDay.Of(call.Now).AddDays(1).ToUnixTimeSeconds()} where until = 0"
        );

    /// <summary>The first time counts.</summary>
    /// <param name="puzzle">As "crossword 20260310".</param>
    public static void Note(Call call, string puzzle) =>
        call.Data.Run($"insert or ignore into opened_puzzles values ({call.Player.Value}, {puzzle}, {call.Unix})");

    /// <returns>In seconds of Unix time; none for who has never opened it.</returns>
    public static long? TimeOf(Call call, string puzzle, DateOnly day) =>
        call.Data.Number(
            $"""
            select iif(time > {call.Unix}, 0, time) from opened_puzzles
            where player = {call.Player.Value} and puzzle = {puzzle}
            """
        ) ?? (IsFromBefore(call, day) ? 0 : null);

    private static bool IsFromBefore(Call call, DateOnly day) =>
        call.Data.Number(
            $"""
            select 1 from unnoted_puzzles, players
            where until > {GameDay.Of(day).ToUnixTimeSeconds()} and id = {call.Player.Value} and created < until
            """
        )
            is not null;
}
