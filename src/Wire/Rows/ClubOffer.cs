namespace Lexaloo.Wire;

/// <summary>Something that a club's members can buy with its coins. The id begins with the league from which on.</summary>
public sealed class ClubOffer : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>Holds one kind of thing, or a box.</summary>
    [PackageId]
    public string Package { get; set; } = "";

    /// <summary>In coins of the clubs.</summary>
    public int Price { get; set; }

    public string League => Id.Split('-')[0];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Price < 1 || !Id.Contains('-', StringComparison.Ordinal)
            ? $"the offer {Id} has no price, or no league in its id"
            : null;
}
