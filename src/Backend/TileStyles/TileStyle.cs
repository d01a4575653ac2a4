namespace Lexaloo.Backend;

/// <summary>How somebody's tiles look, as the content tool lists it.</summary>
/// <param name="Pieces">As many make it the player's.</param>
/// <param name="From">The feature that gives it; none for those whose pieces are in boxes.</param>
/// <param name="Letters">Their colour on the rack.</param>
/// <param name="Colours">Dark, middle and light.</param>
internal sealed record TileStyle(
    string Id,
    bool IsDeluxe,
    int Pieces,
    string? From,
    string Pattern,
    string Letters,
    string[] Colours
);
