using Brisko.Core.Util;

namespace Lexaloo.Clubs;

public sealed class ClubsNavigationRouteParameters : BasicNavigationRouteParameters
{
    /// <summary>The club to show.</summary>
    public GuildId? GuildId { get; init; }

    /// <summary>Where the club's store begins.</summary>
    public int? StoreInitialIndex { get; init; }
}
