namespace Lexaloo.Wire;

/// <summary>What brings trophies to a player's club.</summary>
public sealed class TrophyRules : IBackendRow
{
    public string Id { get; set; } = "";

    public int FinishedGame { get; set; }

    /// <summary>Beside those for the finished one.</summary>
    public int WonGame { get; set; }

    /// <summary>Games with fewer moves bring nothing at their end.</summary>
    public int FewestMoves { get; set; }

    /// <summary>Who reaches so many points in a game</summary>
    public int[] Points { get; set; } = [];

    /// <summary>gets so many trophies for each of these steps.</summary>
    public int[] PointTrophies { get; set; } = [];

    /// <summary>For each opponent of a solo ladder, the first first.</summary>
    public int[] SoloTrophies { get; set; } = [];

    /// <summary>Who has so many stars on a solo ladder</summary>
    public int[] Stars { get; set; } = [];

    /// <summary>gets so many trophies for each of these steps.</summary>
    public int[] StarTrophies { get; set; } = [];

    /// <summary>For a word in the clubs' game of one word.</summary>
    public int OneWord { get; set; }

    /// <summary>For a scene that a member has watched.</summary>
    public int Scene { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Points.Length == PointTrophies.Length && Stars.Length == StarTrophies.Length
            ? null
            : $"{Id} needs trophies for each number of points and stars";

    /// <summary>For the steps that a move has reached.</summary>
    public int TrophiesForPoints(int before, int after) => SumBetween(Points, PointTrophies, before, after);

    /// <summary>For the steps that a game has reached.</summary>
    public int TrophiesForStars(int before, int after) => SumBetween(Stars, StarTrophies, before, after);

    public int TrophiesAtEnd(bool isWon) => FinishedGame + (isWon ? WonGame : 0);

    private static int SumBetween(int[] steps, int[] trophies, int before, int after) =>
        steps.Zip(trophies).Where(step => before < step.First && step.First <= after).Sum(static step => step.Second);
}
