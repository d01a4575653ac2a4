using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Keeps one entry of the <see cref="UIFlatListBinder"/> beside it in sight: when its cell is scrolled away, a copy stays
/// at the edge.
/// </summary>
public sealed class UIStickyCellBinder : UIBinderBase, IFlatListModule
{
    private UIFlatListBinder? _flatList;
    private StickyScrollCell? _stickyCell;

    /// <summary>The place of the entry in the view model's list, or nothing.</summary>
    [Set, RequireField, BindableProperty]
    public string IndexProperty { get; set; } = "";

    // The list lets it bind.
    protected internal override bool NeedsBindEvents => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        _flatList = Object.Get<UIFlatListBinder>();
    }

    protected override void OnBind()
    {
        if (_flatList is not { ScrollPoolDriver: { ViewRegion: { } view } driver } list || IndexProperty == "")
            return;
        var index = GetPropertyValue<int?>(IndexProperty) is { } wanted ? list.GetConcreteItemIndex(wanted) : -1;
        if (index >= 0)
        {
            _stickyCell ??= list.GetPrefabAtIndex(index)!.Clone(view.Object).Add<StickyScrollCell>();
            list.SetCellData(_stickyCell.Object, index);
            _stickyCell.Name = "StickyCell";
            _stickyCell.Scroller = driver;
        }
        _stickyCell?.TargetIndex = index;
    }
}
