/*
 * Keeps the scrollbar in step with the current page and scales the contents or the single pages by
 * their distance from rest. SetPage and UpdateSteps both end in ShowPage, which maps the page
 * within one round to 0 to 1.
 */
using System.Numerics;

namespace Lexaloo.Ui;

/// <summary>Page marks, and sizes that change on the way.</summary>
public sealed partial class Carousel
{
    /// <summary>
    /// Scale of the contents before the first change. Scale multiplies this one, as multiplying the
    /// current scale would add up with each call.
    /// </summary>
    private Vector3? _contentScale;

    private void SetPage(int page)
    {
        _currentPage.Value = page;
        ShowPage();
    }

    private void UpdateSteps()
    {
        if (Scrollbar is not { } scrollbar)
            return;
        var pages = PagesInRound;
        scrollbar.Object.Active = pages > 1;
        // ShowPage divides by pages - 1, so a single page has no position to show.
        if (pages < 2)
            return;
        scrollbar.Steps = pages;
        scrollbar.Size = 1f / pages;
        ShowPage();
        scrollbar.GraphicUpdateComplete();
    }

    /// <summary>
    /// With 12 pages repeated 3 times a round has 4, and page 5 shows as 5 % 4 / 3, a third of the
    /// way.
    /// </summary>
    private int PagesInRound => Pages.Count / (_pageProvider?.GetNumRepeatedContent() ?? 1);

    private void ShowPage()
    {
        if (Scrollbar is { } scrollbar && PagesInRound is > 1 and var pages && CurrentPage.Value >= 0)
            scrollbar.Value = CurrentPage.Value % pages / (pages - 1f);
    }

    private void Scale()
    {
        var (contents, size) = (ScrollRect!.Contents!, ScrollRect.ViewportSize);
        if (ScaleType == ScaleType.None || CurrentPage.Value < 0 || size <= 0)
            return;
        if (ScaleType == ScaleType.ScaleWholeContent)
        {
            var normal = _contentScale ??= contents.LocalScale;
            contents.LocalScale = normal * ScaleAt(WayToPage() * 2 / size);
            return;
        }
        foreach (var child in contents.Object.Children)
        {
            if (child.Box is { } page)
                page.LocalScale = new(
                    ScaleAt((PositionOf(DefaultPaginationProvider.AreaOf(page, contents)) - Focus) / size)
                );
        }
    }

    /// <summary>
    /// At rest the scale is 1; with a factor of 0.8 it is 0.9 at distance 0.5, and 0.8 from
    /// distance 1 on.
    /// </summary>
    private float ScaleAt(float distance) => float.Lerp(1, ScaleContentFactor, Math.Min(MathF.Abs(distance), 1));
}
