using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps a dialog above or below others, whenever they were opened.</summary>
public sealed class DialogSorting : Component
{
    public enum SortingCategory
    {
        Embedded,
        OpenBuried,
        OpenNormal,
        OpenPriority,
    }

    [Set]
    public SortingCategory Category { get; set; } = SortingCategory.OpenNormal;

    internal static SortingCategory Of(DialogBase dialog) =>
        dialog.IsEmbedded
            ? SortingCategory.Embedded
            : dialog.Object.Get<DialogSorting>()?.Category ?? SortingCategory.OpenNormal;
}
