namespace Lexaloo.Backend;

/// <summary>A player's finished games of a sequence, from which stars, wins in a row and all that is open follow.</summary>
internal sealed class SoloAttempts
{
    private readonly List<Attempt> _all;
    private readonly Dictionary<int, int> _scenes;

    public SoloAttempts(Call call, HqxId player, int sequence)
    {
        _all = call.Data.All(
            $"""
            select game, goal, score, other_score, is_won, stars from solo_games
            where player = {player.Value} and sequence = {sequence} and ended > 0 order by ended, game
            """,
            row => new Attempt(
                row.GetInt64(0),
                row.GetInt32(1),
                row.GetInt32(2),
                row.GetInt32(3),
                row.GetBoolean(4),
                row.GetInt32(5)
            )
        );
        _scenes = call
            .Data.All(
                $"""
                select goal, sum(scenes) from solo_games
                where player = {player.Value} and sequence = {sequence} and scenes > 0 group by goal
                """,
                static row => (Goal: row.GetInt32(0), Scenes: row.GetInt32(1))
            )
            .ToDictionary(static row => row.Goal, static row => row.Scenes);
    }

    /// <summary>Up to the last game.</summary>
    public int WinsInRow => _all.AsEnumerable().Reverse().TakeWhile(static game => game.IsWon).Count();

    /// <summary>The best of each goal.</summary>
    public int Stars => _all.GroupBy(static game => game.Goal).Sum(static games => games.Max(game => game.Stars));

    public Attempt? LastOf(int goal) => _all.LastOrDefault(game => game.Goal == goal);

    public int StarsOf(int goal) =>
        _all.Where(game => game.Goal == goal).Select(static game => game.Stars).DefaultIfEmpty().Max();

    public bool HasBeaten(int goal) => _all.Exists(game => game.Goal == goal && game.IsWon);

    public int CountLost(int goal) => _all.Count(game => game.Goal == goal && !game.IsWon);

    /// <summary>That have paid for moves, also in a game that goes on.</summary>
    public int CountScenes(int goal) => _scenes.GetValueOrDefault(goal);

    /// <param name="Goal">Its place in the sequence.</param>
    internal sealed record Attempt(long Game, int Goal, int Score, int OtherScore, bool IsWon, int Stars);
}
