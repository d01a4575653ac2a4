namespace Lexaloo.Home;

public sealed class GamesListGamesSectionModel(GamesListSectionType type, IReadOnlyList<GameModel> games)
    : GamesListSectionModel(type)
{
    public IReadOnlyList<GameModel> Games => games;

    public override int Count() => games.Count;

    public override object? GetItemAtIndex(int index) => games.ElementAtOrDefault(index);
}
