using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>An entry in the list of a league.</summary>
public abstract record GuildsLeaderboardEntry(GuildsLeaderboardCellType Type)
{
    /// <summary>Which league it is, and until when.</summary>
    internal sealed record Header(string? Tier, long EndTime)
        : GuildsLeaderboardEntry(GuildsLeaderboardCellType.Header);

    /// <summary>Offers more trophies for a while.</summary>
    internal sealed record Boost() : GuildsLeaderboardEntry(GuildsLeaderboardCellType.TrophyBoost);

    /// <summary>It is the same one in another place.</summary>
    /// <param name="Rank">0 for the first.</param>
    internal sealed record Club(LeaderboardUserModel Place, int Rank, string? Tier)
        : GuildsLeaderboardEntry(GuildsLeaderboardCellType.Club)
    {
        public bool Equals(Club? other) => other?.Place.Vrid == Place.Vrid;

        public override int GetHashCode() => Place.Vrid.GetHashCode();
    }

    /// <summary>The clubs above it rise into the tier, or those below it fall into it.</summary>
    internal sealed record Zone(string Tier, bool IsUp) : GuildsLeaderboardEntry(GuildsLeaderboardCellType.Zone);
}
