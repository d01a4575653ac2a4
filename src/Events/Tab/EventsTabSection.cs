namespace Lexaloo.Events;

/// <summary>What stands on the tab in one place: an event, or all cards for each day.</summary>
public sealed class EventsTabSection(string cellType, object entry) : IItemizedSection
{
    public string CellType => cellType;

    public int Count() => 1;

    public object GetItemAtIndex(int index) => entry;
}
