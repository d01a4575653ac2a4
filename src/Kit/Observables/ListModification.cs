/*
 * Names the ways a list can change, from one item to its whole content.
 */
namespace Brisko.ObservableFramework;

public enum ListModification
{
    Set,
    Add,
    AddRange,
    Insert,
    Remove,
    Clear,
    ItemModified,
}
