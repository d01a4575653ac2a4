namespace Lexaloo.Game;

/// <summary>A point on the way to a goal, with a text below it.</summary>
public sealed record ProgressPointInfo
{
    public ProgressPointState ProgressPointState { get; set; }

    public string LocPackage { get; init; } = "Main";

    public string LocKey { get; init; } = "";

    /// <summary>What the text calls the number of the point.</summary>
    public string? IndexLocReplacementKey { get; init; }
}
