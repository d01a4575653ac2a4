using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A scrollbar with a mark for each page.</summary>
public sealed class PaginatedScrollbar : Scrollbar
{
    /// <summary>Lays out the marks.</summary>
    [Set, RequireField]
    public Placement? PagesContent { get; set; }

    [Set, RequireField]
    public SceneObject? PagePrefab { get; set; }

    /// <summary>It is as wide as its marks need.</summary>
    [Set]
    public bool AutoAdjustSize { get; set; }

    /// <summary>The width that each mark needs.</summary>
    [Set]
    public float PageSize { get; set; } = 10;

    public override void GraphicUpdateComplete()
    {
        if (PagesContent.OrNull() is not { } content || PagePrefab is null || content.Object.IsTemplate)
            return;
        var marks = content.Object.Children;
        if (marks.Count == Steps)
            return;
        if (AutoAdjustSize)
            Box?.SetSize(0, PageSize * Steps);
        while (marks.Count > Steps)
            marks[^1].Destroy();
        while (marks.Count < Steps)
            PagePrefab.Clone(content.Object);
    }
}
