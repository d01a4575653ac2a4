namespace Lexaloo.Wire;

/// <summary>A level of each season. Where a season's name belongs, "{season}" stands.</summary>
public sealed class SeasonLevel : IBackendRow
{
    /// <summary>From 1 on.</summary>
    public int Level { get; set; }

    /// <summary>From the level before.</summary>
    public int Keys { get; set; }

    public bool IsBonus { get; set; }

    /// <summary>The package for everybody.</summary>
    public string? Free { get; set; }

    /// <summary>The one for whoever has the gold pass.</summary>
    public string Gold { get; set; } = "";

    string IBackendRow.RowId => $"{Level}";

    string? IBackendRow.Problem =>
        Gold.Length == 0 ? $"the level {Level} of the seasons needs a golden prize"
        : Keys < 1 && Level > 1 ? $"the level {Level} of the seasons needs keys"
        : null;
}
