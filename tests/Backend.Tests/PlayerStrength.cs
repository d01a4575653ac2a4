namespace Lexaloo.Tests;

/// <summary>How people play, for tests that play many games.</summary>
internal static class PlayerStrength
{
    /// <summary>
    /// The points that a player's next word comes near to: short words; weak ones, good ones and now and then a splendid
    /// one, as most people play; good words.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<Random, int>> All = new Dictionary<
        string,
        Func<Random, int>
    >
    {
        ["short"] = static chance => chance.Next(7, 13),
        ["ordinary"] = static chance =>
            chance.Next(20) switch
            {
                < 9 => chance.Next(8, 15),
                < 18 => chance.Next(15, 25),
                _ => chance.Next(28, 40),
            },
        ["good"] = static chance => chance.Next(14, 29),
    };

    /// <summary>Of many words.</summary>
    public static float AverageOf(string player)
    {
        var chance = new Random(1);
        return (float)Enumerable.Range(0, 10_000).Average(_ => All[player](chance));
    }
}
