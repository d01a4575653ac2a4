namespace Lexaloo.Clubs;

/// <summary>A feature of a later project that brings trophies to clubs.</summary>
public interface IGuildsTrophyFeature
{
    IEnumerable<GuildsTrophySource> TrophySources { get; }

    /// <summary>The stars on the long solo ladder, some numbers of which bring trophies. None where it isn't known.</summary>
    int? MasteryStars => null;
}
