/*
 * Tells apart the places of suggestion, which key the daily records of SessionTrackingModel.
 */
namespace Lexaloo.Home;

/// <summary>Where opponents are suggested.</summary>
public enum RecommendationSurfacingPoint
{
    DiscoverAtux = 0,
    DiscoverFriends = 1,
    DiscoverGamesList = 2,
    MotdAtux = 3,
    MotdGamesList = 4,
    PickMyMatchAtux = 5,
}
