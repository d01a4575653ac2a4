namespace Lexaloo.Ui;

/// <summary>Belongs to a section, and keeps its state while lists come and go.</summary>
public sealed class CollapsibleModel(int collapsedStateCellCount, CollapsibleSectionState state)
{
    public int CollapsedStateCellCount => collapsedStateCellCount;

    public CollapsibleSectionState State { get; set; } = state;
}
