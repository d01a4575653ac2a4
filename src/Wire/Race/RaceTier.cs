namespace Lexaloo.Wire;

/// <summary>One race after the other, each harder than the last.</summary>
public sealed class RaceTier : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>So many points a move needs for a step.</summary>
    public int Threshold { get; set; }

    /// <summary>Who is first to make so many steps wins.</summary>
    public int Goal { get; set; }

    [PackageId]
    public string Prize { get; set; } = "";

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => Threshold < 1 || Goal < 1 ? $"the race {Id} has no threshold, or no goal" : null;
}
