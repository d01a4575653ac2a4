namespace Lexaloo.Clubs;

/// <summary>The parts of a list of clubs.</summary>
public enum GuildsDiscoverSectionType
{
    Recommended = 0,
    Search = 1,
    NoResults = 2,
    DiscoverJoin = 3,
    OneClickJoin = 4,
    ShowMore = 5,
}
