/*
 * Takes a category from its data and gives its heading and rows to the view; before that, the
 * heading is an empty key and there are no rows.
 */
namespace Lexaloo.People;

/// <summary>The heading of a category, and the rows beneath it.</summary>
public sealed class InventoryCategoryHeaderViewModel : ViewModelBase
{
    private InventoryCategoryModel? _category;

    public LocKey Title =>
        LocMain.Key(_category is null ? "" : InventoryUIManager.GetCategoryTitle(_category.Category));

    public IEnumerable<InventorySectionType> Sections => _category?.Sections ?? [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a fitting category it stops here and notifies nobody.
        if (!ValidateArguments(data, out _category!))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
