namespace Lexaloo.Home;

/// <summary>A section of the games list as it is shown. Each change of the list makes new ones.</summary>
public abstract class GamesListSectionModel(GamesListSectionType type) : IItemizedSection
{
    public GamesListSectionType Type => type;

    /// <summary>Of the section below; none for the last one.</summary>
    public GamesListSectionType NextSectionType { get; internal set; }

    /// <summary>Also those of the features below it, which have no heading of their own.</summary>
    public int RowsBelowHeading { get; internal set; }

    public string CellType => type.ToString();

    /// <returns>The section behind what a list hands to its cells; none for anything else.</returns>
    public static GamesListSectionModel? Of(object? section) =>
        (section is CollapsibleSectionDecorator folded ? folded.Section : section) as GamesListSectionModel;

    public abstract int Count();

    public abstract object? GetItemAtIndex(int index);
}
