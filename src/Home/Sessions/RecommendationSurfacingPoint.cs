namespace Lexaloo.Home;

/// <summary>Where opponents are suggested.</summary>
public enum RecommendationSurfacingPoint
{
    DiscoverAtux = 0,
    DiscoverFriends = 1,
    DiscoverGamesList = 2,
    PickMyMatchAtux = 5,
}
