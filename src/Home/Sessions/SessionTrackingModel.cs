namespace Lexaloo.Home;

/// <summary>Who was suggested last, and when.</summary>
public sealed class SessionTrackingModel
{
    public Dictionary<RecommendationSurfacingPoint, DateOnly> SurfacedTimeStamps { get; set; } = [];

    /// <summary>By their accounts.</summary>
    public Dictionary<RecommendationSurfacingPoint, long[]> SurfacedPid { get; set; } = [];

    /// <summary>When it was last told how many favourites the player has.</summary>
    public DateTime FavoriteFriendsSessionTimestamp { get; set; }
}
