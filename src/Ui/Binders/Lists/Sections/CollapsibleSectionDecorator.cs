using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Stands for a collapsible section in a list, and has as many items as are to be shown.</summary>
public sealed class CollapsibleSectionDecorator(
    ICollapsibleSection section,
    CollapsibleModel model,
    UISectionListBinder list,
    int sectionIndex
) : IItemizedSection
{
    public ICollapsibleSection Section => section;

    public string CellType => section.CellType;

    public CollapsibleSectionState State => model.State;

    public int CollapsedCellCount => model.CollapsedStateCellCount;

    public int Count() =>
        State == CollapsibleSectionState.Expanded ? section.Count() : Math.Min(CollapsedCellCount, section.Count());

    public object? GetItemAtIndex(int index) => section.GetItemAtIndex(index);

    /// <summary>Once it is collapsed, the list goes back to its start.</summary>
    public void ToggleState()
    {
        model.State =
            State == CollapsibleSectionState.Expanded
                ? CollapsibleSectionState.Collapsed
                : CollapsibleSectionState.Expanded;
        if (!list.IsAlive())
            return;
        list.ForceBind();
        if (State == CollapsibleSectionState.Collapsed)
            list.ScrollPoolDriver?.ScrollToItemIndex(list.GetConcreteItemIndex(sectionIndex));
    }
}
