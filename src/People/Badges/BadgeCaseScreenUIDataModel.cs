namespace Lexaloo.People;

public sealed class BadgeCaseScreenUIDataModel
{
    /// <summary>When the player last closed his case, in seconds of Unix time.</summary>
    public long LastShownTimeOfBadgeCaseScreen { get; set; }
}
