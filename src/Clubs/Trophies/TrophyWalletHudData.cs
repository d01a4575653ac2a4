namespace Lexaloo.Clubs;

/// <summary>Trophies that fly to the player's club.</summary>
/// <param name="Pages">One for each reason, in their order.</param>
public sealed record TrophyWalletHudData(
    TrophySourcesType TrophySourcesType,
    IReadOnlyList<TrophyWalletHudData.Page> Pages
)
{
    /// <param name="Source">Why, as a text.</param>
    /// <param name="Trophies">Without what a boost adds.</param>
    public sealed record Page(string Source, int Trophies);
}
