using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A player is about to get products of a kind. Who keeps that kind elsewhere than in the inventory puts them there and
/// says so, or names what the player gets in their place.
/// </summary>
/// <param name="Earned">When, if that isn't now.</param>
public sealed record ProductGiven(
    HqxId Player,
    PackageProductResponse Line,
    string Source,
    DateTimeOffset? Earned = null
)
{
    public bool IsKept { get; set; }

    public IReadOnlyList<PackageProductResponse>? Instead { get; set; }

    /// <summary>Told beside what is kept, such as that something is complete now.</summary>
    public IReadOnlyList<PackageProductResponse> Also { get; set; } = [];
}
