/*
 * Names the kind of change that an ObservableHashSet reports to its subscribers.
 */
namespace Brisko.ObservableFramework;

public enum HashSetModification
{
    Add,
    AddRange,
    Remove,
    RemoveRange,
    Clear,
    ItemModified,
}
