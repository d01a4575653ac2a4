namespace Lexaloo.Events;

public sealed class QuickPlayEventsUIDataModel
{
    public bool HasSeenFTUE { get; set; }
}
