namespace Lexaloo.Clubs;

/// <summary>A feature of a later project that brings trophies to clubs.</summary>
public interface IGuildsTrophyFeature
{
    IEnumerable<GuildsTrophySource> TrophySources { get; }
}
