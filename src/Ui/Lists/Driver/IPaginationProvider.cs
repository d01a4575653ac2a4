using Lightbox;

namespace Lexaloo.Ui;

public interface IPaginationProvider
{
    event Action? PagesChanged;

    /// <summary>The rectangles of the pages in their contents, whose upper left corner is 0.</summary>
    IReadOnlyList<Area> GetPageLocations();

    /// <summary>How many times all pages are there: an endless list has them several times.</summary>
    int GetNumRepeatedContent();
}
