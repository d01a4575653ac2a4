namespace Lexaloo.Wire;

/// <summary>What a member gets for the place of his club at the end of a week.</summary>
public sealed class LeaguePrize : IBackendRow
{
    /// <summary>1 for the first.</summary>
    public int Place { get; set; }

    /// <summary>The club's coins.</summary>
    [PackageId]
    public string Coins { get; set; } = "";

    /// <summary>A surprise; none for most places.</summary>
    [PackageId]
    public string? Box { get; set; }

    string IBackendRow.RowId => $"{Place}";

    string? IBackendRow.Problem => Place < 1 ? "a prize of the leagues has no place" : null;
}
