using Brisko.Core.Util;

namespace Lexaloo.Clubs;

public sealed class ClubsNavigationRouteParameters : BasicNavigationRouteParameters
{
    /// <summary>The club to show.</summary>
    public GuildId? GuildId { get; init; }
}
