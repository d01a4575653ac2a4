/*
 * Holds the saved flag that keeps the introduction from opening at each visit.
 */
namespace Lexaloo.Events;

public sealed class QuickPlayEventsUIDataModel
{
    [Explained]
    public bool HasSeenFTUE { get; set; }
}
