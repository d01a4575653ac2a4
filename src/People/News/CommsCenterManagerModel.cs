namespace Lexaloo.People;

public sealed class CommsCenterManagerModel
{
    /// <summary>When the player saw each page last, in milliseconds of Unix time.</summary>
    public Dictionary<string, long> FeatureIdSurfacingRecord { get; set; } = [];
}
