namespace Lexaloo.People;

public sealed class AgeGateManagerModel
{
    /// <summary>When the player answered last; none for never.</summary>
    public DateTime? LastUpdateDateTime { get; set; }

    public bool AgeGatePassed { get; set; }
}
