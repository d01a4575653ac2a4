namespace Lexaloo.Wire;

/// <summary>A club that practice partners keep. What it says of itself is the text "club_" with its id.</summary>
public sealed class PartnerClub : IBackendRow
{
    public string Id { get; set; } = "";

    public string Name { get; set; } = "";

    public string Shield { get; set; } = "";

    /// <summary>None for a club that belongs nowhere.</summary>
    public string? Country { get; set; }

    /// <summary>Whether one has to ask.</summary>
    public bool IsClosed { get; set; }

    /// <summary>Practice partners: the first leads, the second helps him.</summary>
    public long[] Members { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Name.Length == 0 || Shield.Length == 0 ? $"the club {Id} has no name or no shield"
        : Members.Length < 2 || !Members.All(Partner.IsPartner) ? $"the club {Id} needs partners"
        : null;
}
