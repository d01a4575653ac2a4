namespace Lexaloo.Wire;

/// <summary>A level that players reach by the pages of their achievements.</summary>
public sealed class AchievementLevel : IBackendRow
{
    public int Level { get; set; }

    /// <summary>From the level before.</summary>
    public int Pages { get; set; }

    /// <summary>The package that waits there.</summary>
    public string? Prize { get; set; }

    string IBackendRow.RowId => $"{Level}";

    string? IBackendRow.Problem =>
        Level < 1 ? "levels begin with 1"
        : Level > 1 && Pages < 1 ? $"the level {Level} needs pages"
        : null;
}
