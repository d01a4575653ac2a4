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

    /// <summary>For a word in the clubs' game of one word.</summary>
    public int OneWord { get; set; }

    /// <summary>For a scene that a member has watched.</summary>
    public int Scene { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Points.Length == PointTrophies.Length ? null : $"{Id} needs trophies for each number of points";

    /// <summary>For the steps that a move has reached.</summary>
    public int TrophiesBetween(int before, int after) =>
        Points.Zip(PointTrophies).Where(step => before < step.First && step.First <= after).Sum(step => step.Second);

    public int TrophiesAtEnd(bool isWon) => FinishedGame + (isWon ? WonGame : 0);
}
