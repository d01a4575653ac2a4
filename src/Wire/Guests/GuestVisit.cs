namespace Lexaloo.Wire;

/// <summary>A guest comes for a week, and brings a frame that players can win.</summary>
public sealed class GuestVisit : IBackendRow
{
    public int Id { get; set; }

    /// <summary>The practice partner who plays for him.</summary>
    public long Guest { get; set; }

    /// <summary>By which his texts and his picture are called.</summary>
    public string Character { get; set; } = "";

    /// <summary>Of his cards, from the left to the right.</summary>
    public string RibbonColorStart { get; set; } = "";

    /// <inheritdoc cref="RibbonColorStart"/>
    public string RibbonColorEnd { get; set; } = "";

    /// <summary>The package, and the frame in it.</summary>
    [PackageId]
    public string Frame { get; set; } = "";

    string IBackendRow.RowId => $"{Id}";

    string? IBackendRow.Problem =>
        !Partner.IsPartner(Guest) ? $"the visit {Id} has no guest"
        : Character.Length == 0 || Frame.Length == 0 ? $"the visit {Id} has no character or no frame"
        : null;
}
