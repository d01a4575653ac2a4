namespace Lexaloo.Simulation.Search;

/// <summary>What a word under construction counts so far.</summary>
internal readonly record struct Candidate
{
    /// <summary>Letters of the main word, and how many of them come from the rack.</summary>
    public int Length { get; init; }
    public int LettersPlaced { get; init; }

    /// <summary>The rack's tiles among them, one bit for each.</summary>
    public int UsedTiles { get; init; }

    public int Score { get; init; }
    public int WordMultiplier { get; init; }
    public int CrossScore { get; init; }
    public int CrossWords { get; init; }
}
