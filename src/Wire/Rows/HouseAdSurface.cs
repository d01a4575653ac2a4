namespace Lexaloo.Wire;

/// <summary>What a scene gives that is offered at a place of the game, which is a WatchToEarnSurfacingPoint.</summary>
public sealed class HouseAdSurface : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>How often a day the game offers one.</summary>
    public int PerDay { get; set; }

    /// <summary>
    /// What the player can claim after each scene of a day; the last one stands for all further ones. Without any, the
    /// feature that has the place gives something itself.
    /// </summary>
    [PackageId]
    public string[] Packages { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        !Enum.TryParse<WatchToEarnSurfacingPoint>(Id, out _) || PerDay < 1
            ? $"{Id} is no place for scenes, or has none a day"
            : null;
}
