namespace Lexaloo.Wire;

/// <summary>A step of the clubs' leagues; the lowest stands first. The id is "club-", the league and the number.</summary>
public sealed class LeagueTier : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>How many of the first places lead a step up.</summary>
    public int Up { get; set; }

    /// <summary>How many of the last places lead a step down.</summary>
    public int Down { get; set; }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Id.Split('-') is ["club", _, [>= '1' and <= '7']] ? null : $"the tier {Id} should be called as club-silver-3";
}
