/*
 * Names the kind of change that an ObservableDictionary reports to its subscribers.
 */
namespace Brisko.ObservableFramework;

public enum DictionaryModification
{
    Set,
    Add,
    Remove,
    Clear,
    KeyModified,
    ValueModified,
    AddRange,
    ReplaceRange,
}
