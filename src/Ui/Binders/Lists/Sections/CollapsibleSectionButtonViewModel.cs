namespace Lexaloo.Ui;

/// <summary>The row below a section that shows more of it, or less.</summary>
public class CollapsibleSectionButtonViewModel : ViewModelBase
{
    public CollapsibleSectionState CollapsibleSectionState => Section?.State ?? default;

    /// <summary>How many items only the expanded section shows.</summary>
    public int AdditionalCount => Section is null ? 0 : Section.Section.Count() - Section.CollapsedCellCount;

    protected CollapsibleSectionDecorator? Section { get; private set; }

    public virtual void OnTap()
    {
        Section?.ToggleState();
        NotifyStateChanged();
    }

    /// <param name="data">The section; the list adds where it stands.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data is [var first, int] ? [first] : data, out CollapsibleSectionDecorator section))
            return;
        base.InitializeInternal(parent, data);
        Section = section;
        NotifyStateChanged();
    }

    protected void NotifyStateChanged()
    {
        NotifyPropertyChanged(nameof(CollapsibleSectionState));
        NotifyPropertyChanged(nameof(AdditionalCount));
    }
}
