namespace Lexaloo.Game;

/// <summary>A badge that a player has.</summary>
public sealed class BadgeUserDataModel
{
    public BadgeModel? Badge { get; set; }

    /// <summary>As the back end sends it.</summary>
    public string? AwardedAt { get; set; }
}
