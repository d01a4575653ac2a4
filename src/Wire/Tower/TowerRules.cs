namespace Lexaloo.Wire;

/// <summary>What the tower costs, in coins. There is one row.</summary>
public sealed class TowerRules : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>For every climb after the first of a day.</summary>
    public int EntryCost { get; set; }

    /// <summary>Times the level at which the climb ended.</summary>
    public int RescueCost { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem => EntryCost < 1 || RescueCost < 1 ? "the tower costs nothing" : null;
}
