using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Each child of the contents is a page.</summary>
internal sealed class DefaultPaginationProvider(Box contentParent) : IPaginationProvider
{
    // Nobody tells of a further child; the size of the contents does.
    public event Action? PagesChanged
    {
        add { }
        remove { }
    }

    public IReadOnlyList<Area> GetPageLocations() =>
        [
            .. from child in contentParent.Object.Children
            where child is { Active: true, Box: not null }
            select AreaOf(child.Box!, contentParent),
        ];

    public int GetNumRepeatedContent() => 1;

    /// <summary>Counted from the upper left corner of the contents.</summary>
    public static Area AreaOf(Box page, Box contents)
    {
        var corner = page.LocalPosition;
        var parent = contents.Area;
        return new(
            page.Area.X + corner.X - parent.X,
            page.Area.Y + corner.Y - parent.Top,
            page.Area.Width,
            page.Area.Height
        );
    }
}
