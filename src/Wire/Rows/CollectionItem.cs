namespace Lexaloo.Wire;

/// <summary>Something in a collection; the product has a package of the same name. Collections take turns as their rows stand.</summary>
public sealed class CollectionItem : IBackendRow
{
    /// <summary>As "deep_sea".</summary>
    public string Collection { get; set; } = "";

    [PackageId]
    public string Product { get; set; } = "";

    /// <summary>In tokens; 0 for the final piece, which comes with the last of the others.</summary>
    public int Cost { get; set; }

    string IBackendRow.RowId => $"{Collection} {Product}";

    string? IBackendRow.Problem =>
        Collection.Length == 0 ? $"{Product} is in no collection"
        : Cost < 0 ? $"{Product} has no possible price"
        : null;
}
