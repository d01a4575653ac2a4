/*
 * Holds a section's games in display order, with an optional fold that limits how many show while
 * it is collapsed.
 */
namespace Lexaloo.Home;

/// <param name="fold">None for a section that shows all its games.</param>
public sealed class GamesListGamesSectionModel(
    GamesListSectionType type,
    IReadOnlyList<GameModel> games,
    CollapsibleModel? fold = null
) : GamesListSectionModel(type), ICollapsibleSection
{
    public IReadOnlyList<GameModel> Games => games;

    public CollapsibleModel? CollapsibleModel => fold;

    /// <summary>
    /// False without a fold, as a comparison with null is. A count of 3 folds 5 games, but not 3.
    /// </summary>
    public bool ShowingAsCollapsibleSection => fold?.CollapsedStateCellCount < games.Count;

    public override int Count() => games.Count;

    public override object? GetItemAtIndex(int index) => games.ElementAtOrDefault(index);
}
