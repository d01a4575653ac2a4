/*
 * Keeps one handler on the Changed event of the values it holds and reports their changes under
 * their keys. HandleModified follows the dictionary's own modifications to subscribe and
 * unsubscribe; HandleValueChanged finds the key for a value that changed and raises the
 * modification. A removed value must lose its handler, or it would keep the dictionary alive and
 * go on reporting to it.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>A dictionary that also announces the changes inside its values.</summary>
public class NestedObservableDictionary<TKey, TValue> : ObservableDictionary<TKey, TValue>, IDisposable
    where TKey : notnull
    where TValue : INotifyOnChanged
{
    /// <summary>
    /// Attached while the dictionary is still empty, so no value gets in unwatched.
    /// </summary>
    public NestedObservableDictionary() => CollectionModified += HandleModified;

    /// <summary>
    /// HandleModified has no case for exchanging everything at once.
    /// </summary>
    public override void ReplaceWith(IEnumerable<KeyValuePair<TKey, TValue>> collection) =>
        throw new NotSupportedException("ReplaceWith not supported for NestedObservableDictionary");

    /// <summary>Empties the dictionary, which ends the watching of its values.</summary>
    public void Dispose()
    {
        Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// HandleModified subscribes without a check, so null has to be turned away here.
    /// </summary>
    protected override void CheckValue(TValue value) => ArgumentNullException.ThrowIfNull(value);

    private void HandleModified(object? sender, ModifiedEventArgs e)
    {
        switch (e.Modification)
        {
            case DictionaryModification.Set:
                // Setting the same value again removes the handler and adds it back, which leaves
                // one.
                e.OldValue!.Changed -= HandleValueChanged;
                e.SingleValue!.Changed += HandleValueChanged;
                break;
            case DictionaryModification.Add:
                e.SingleValue!.Changed += HandleValueChanged;
                break;
            case DictionaryModification.Remove:
                e.SingleValue!.Changed -= HandleValueChanged;
                break;
            case DictionaryModification.Clear:
                foreach (var (_, value) in e.MultipleItems!)
                    value.Changed -= HandleValueChanged;
                break;
        }
    }

    private void HandleValueChanged(object? sender, EventArgs? e)
    {
        // The event brings only the value, so its key is searched for, in time that grows with the
        // dictionary.
        foreach (var (key, value) in this)
        {
            if (!value.Equals(sender))
                continue;
            // Listeners may alter the dictionary, so the loop isn't continued after this.
            RaiseValueModified(key);
            return;
        }
    }
}
