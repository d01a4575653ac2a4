namespace Lexaloo.Events;

public sealed class InGameEventsUIManagerModel
{
    /// <summary>In Unix seconds; 0 for who has never opened the tab.</summary>
    public long LastViewedTime { get; set; }

    public bool WasBadgedWhenOpened { get; set; }

    /// <summary>The events that ran when the badge last had a text.</summary>
    public HashSet<string> BadgedSectionIdentifiers { get; set; } = [];
}
