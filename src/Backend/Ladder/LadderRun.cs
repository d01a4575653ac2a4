namespace Lexaloo.Backend;

/// <summary>A player's way up the ladder, game after game. It ends with the first target that he misses, or at the top.</summary>
/// <param name="Event">The challenge's id.</param>
/// <param name="Word">The best of the run.</param>
internal sealed record LadderRun(
    long Id,
    HqxId Player,
    int Event,
    bool IsOver,
    string Word,
    int WordScore,
    IReadOnlyList<LadderRun.Level> Levels
)
{
    /// <summary>The targets that were reached.</summary>
    public int Reached => Levels.Count(static level => level.IsReached);

    public int Beaten => Levels.Count(static level => level.IsBeaten);

    /// <summary>The one that is played now, or next.</summary>
    public Level Last => Levels[^1];

    /// <summary>The ids of those that the player has, in the order in which they came.</summary>
    public IEnumerable<string> Abilities =>
        Levels.SelectMany(static level => new[] { level.Chosen, level.Bonus }).Where(static id => id.Length > 0);

    /// <returns>The player's last run in the event, which may be over.</returns>
    public static LadderRun? FindLast(Call call, HqxId player, int running) =>
        call.Data.Number($"select max(id) from ladder_runs where player = {player.Value} and event = {running}")
            is { } id
            ? Find(call, id)
            : null;

    public static LadderRun? Find(Call call, long id) =>
        call
            .Data.All(
                $"select player, event, is_over, word, word_score from ladder_runs where id = {id}",
                row => new LadderRun(
                    id,
                    new HqxId(row.GetInt64(0)),
                    row.GetInt32(1),
                    row.GetBoolean(2),
                    row.GetString(3),
                    row.GetInt32(4),
                    LevelsOf(call, id)
                )
            )
            .SingleOrDefault();

    private static List<Level> LevelsOf(Call call, long run) =>
        call.Data.All(
            $"""
            select offered, chosen, bonus, game, has_ended, is_reached, score, other_score from ladder_levels
            where run = {run} order by level
            """,
            static row => new Level(
                row.GetString(0).Split(' '),
                row.GetString(1),
                row.GetString(2),
                row.GetInt64(3),
                row.GetBoolean(4),
                row.GetBoolean(5),
                row.GetInt32(6),
                row.GetInt32(7)
            )
        );

    /// <param name="Offered">The abilities from which the player picks one.</param>
    /// <param name="Bonus">The ability for beating the opponent.</param>
    /// <param name="Game">0 before it begins.</param>
    internal sealed record Level(
        string[] Offered,
        string Chosen,
        string Bonus,
        long Game,
        bool HasEnded,
        bool IsReached,
        int Score,
        int OtherScore
    )
    {
        public bool IsBeaten => IsReached && Score > OtherScore;
    }
}
