namespace Lexaloo.Wire;

/// <summary>A level of the tower, the lowest first.</summary>
public sealed class TowerLevel : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>No card ends the climb.</summary>
    public bool IsSafe { get; set; }

    /// <summary>What the cards may hold.</summary>
    [PackageId]
    public string[] Cards { get; set; } = [];

    /// <summary>How a prize is cheered here.</summary>
    public string Celebration { get; set; } = "";

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => Cards.Length == 0 ? $"the level {Id} has no prizes" : null;
}
