/*
 * Serves a section of ready feature items by position, giving null for an index outside the list.
 */
namespace Lexaloo.Home;

public sealed class GamesListFeatureSectionModel(GamesListSectionType type, IReadOnlyList<object> items)
    : GamesListSectionModel(type)
{
    public override int Count() => items.Count;

    public override object? GetItemAtIndex(int index) => items.ElementAtOrDefault(index);
}
