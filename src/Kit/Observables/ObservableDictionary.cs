/*
 * Wraps a Dictionary so that reads go straight to it while changes are followed by an
 * announcement. Add, Remove, the indexer, Clear and ReplaceWith alter the inner dictionary first
 * and then call RaiseCollectionModified, so handlers find the new content in place. The explicit
 * interface members at the end lead writers back to these public methods, and so to the same
 * announcements. Calls that change nothing, such as removing a missing key or clearing an empty
 * dictionary, stay silent.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Brisko.ObservableFramework;

/// <summary>A dictionary that announces every change of its content: first that it changed, then what changed.</summary>
public class ObservableDictionary<TKey, TValue>
    : INotifyOnChanged,
        IDictionary<TKey, TValue>,
        IReadOnlyDictionary<TKey, TValue>,
        IDictionary
    where TKey : notnull
{
    private static readonly EqualityComparer<TValue> ValueComparer = EqualityComparer<TValue>.Default;

    public event EventHandler<EventArgs?>? Changed;

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => InnerDictionary.Count;

    public bool IsReadOnly => false;

    public Dictionary<TKey, TValue>.KeyCollection Keys => InnerDictionary.Keys;

    public Dictionary<TKey, TValue>.ValueCollection Values => InnerDictionary.Values;

    /// <summary>
    /// A derived class that writes here directly announces nothing by that; it has to call
    /// RaiseCollectionModified itself.
    /// </summary>
    protected Dictionary<TKey, TValue> InnerDictionary { get; } = [];

    /// <summary>
    /// Lets Clear and ReplaceWith skip the copy of the old pairs when nobody would receive it.
    /// </summary>
    private bool HasListeners => Changed is not null || CollectionModified is not null;

    /// <summary>
    /// Setting a missing key is announced as Add, not Set. If key 1 holds 5, setting 5 again does
    /// nothing, while setting 7 announces Set with SingleValue 7 and OldValue 5.
    /// </summary>
    public TValue this[TKey key]
    {
        get => InnerDictionary[key];
        set
        {
            if (!InnerDictionary.TryGetValue(key, out var oldValue))
            {
                Add(key, value);
                return;
            }
            if (ValueComparer.Equals(oldValue, value))
                return;
            // Comes before the write, so a refused value leaves the old one in place and nothing
            // is announced.
            CheckValue(value);
            InnerDictionary[key] = value;
            RaiseCollectionModified(DictionaryModification.Set, key, value, oldValue);
        }
    }

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) =>
        InnerDictionary.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => InnerDictionary.ContainsKey(key);

    public bool ContainsValue(TValue value) => InnerDictionary.ContainsValue(value);

    /// <summary>
    /// Returns the struct enumerator, so a foreach over this type allocates none; the interface
    /// versions further down box it. Adding a key inside the loop makes its next step throw
    /// InvalidOperationException.
    /// </summary>
    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => InnerDictionary.GetEnumerator();

    public void Add(TKey key, TValue value)
    {
        CheckValue(value);
        // Throws for a key that is already present, before anything is announced.
        InnerDictionary.Add(key, value);
        RaiseCollectionModified(DictionaryModification.Add, key, value);
    }

    public bool Remove(TKey key)
    {
        // Fetches the value along with the removal, because the announcement carries it and it
        // can't be looked up afterwards.
        if (!InnerDictionary.Remove(key, out var value))
            return false;
        RaiseCollectionModified(DictionaryModification.Remove, key, value);
        return true;
    }

    public void Clear()
    {
        if (Count == 0)
            return;
        // A copy is needed because the next line empties the very dictionary that holds these
        // pairs.
        var items = HasListeners ? InnerDictionary.ToList() : null;
        InnerDictionary.Clear();
        if (items is not null)
            RaiseCollectionModified(DictionaryModification.Clear, items: items);
    }

    /// <summary>Swaps the whole content under one announcement, which carries the pairs held before.</summary>
    public virtual void ReplaceWith(IEnumerable<KeyValuePair<TKey, TValue>> collection)
    {
        // Read to its end first: the source may fail half-way, or look at this very dictionary.
        var newItems = collection.ToList();
        var items = HasListeners ? InnerDictionary.ToList() : null;
        InnerDictionary.Clear();
        // The indexer lets a later pair win over an earlier one with the same key: (1, a) and (1,
        // b) leave 1 with b, where Add would throw with the old content already gone.
        foreach (var (key, value) in newItems)
            InnerDictionary[key] = value;
        // Raised whenever someone listened at the start, even if the new pairs equal the old ones.
        if (items is not null)
            RaiseCollectionModified(DictionaryModification.ReplaceRange, items: items);
    }

    /// <summary>Announces that the value stored under the key changed inside itself.</summary>
    public void RaiseValueModified(TKey key) =>
        RaiseCollectionModified(DictionaryModification.ValueModified, key, InnerDictionary[key]);

    /// <summary>Throws for a value that may not be stored.</summary>
    protected virtual void CheckValue(TValue value) { }

    /// <summary>
    /// Arguments left out keep their defaults, so handlers must look at Modification before the
    /// other properties: with int keys, a Clear arrives with Key 0. The event arguments are created
    /// only if CollectionModified has a subscriber.
    /// </summary>
    protected void RaiseCollectionModified(
        DictionaryModification modification,
        TKey? key = default,
        TValue? value = default,
        TValue? oldValue = default,
        IReadOnlyList<KeyValuePair<TKey, TValue>>? items = null
    )
    {
        Changed?.Invoke(this, EventArgs.Empty);
        CollectionModified?.Invoke(
            this,
            new ModifiedEventArgs(modification)
            {
                Key = key,
                OldValue = oldValue,
                SingleValue = value,
                MultipleItems = items,
            }
        );
    }

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => Values;

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    /// <summary>
    /// Key and value must both match, unlike in the removal of a pair below.
    /// </summary>
    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> item) =>
        InnerDictionary.Contains(item);

    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)InnerDictionary).CopyTo(array, arrayIndex);

    // The key alone decides, whatever value stands under it.
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    bool IDictionary.IsFixedSize => false;

    ICollection IDictionary.Keys => Keys;

    ICollection IDictionary.Values => Values;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)InnerDictionary).SyncRoot;

    /// <summary>
    /// Works through the typed indexer, so writes are announced and reading a missing key throws
    /// KeyNotFoundException. A key of another type fails in the cast.
    /// </summary>
    object? IDictionary.this[object key]
    {
        get => this[(TKey)key];
        set => this[(TKey)key] = (TValue)value!;
    }

    void IDictionary.Add(object key, object? value) => Add((TKey)key, (TValue)value!);

    /// <summary>
    /// Asks the inner dictionary without a cast, so a key of another type gives false instead of an
    /// exception.
    /// </summary>
    bool IDictionary.Contains(object key) => ((IDictionary)InnerDictionary).Contains(key);

    void IDictionary.Remove(object key) => Remove((TKey)key);

    void ICollection.CopyTo(Array array, int index) => ((ICollection)InnerDictionary).CopyTo(array, index);

    IDictionaryEnumerator IDictionary.GetEnumerator() => ((IDictionary)InnerDictionary).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public sealed class ModifiedEventArgs(DictionaryModification modification) : EventArgs
    {
        public DictionaryModification Modification { get; } = modification;

        /// <summary>
        /// Filled for a change to one key; it holds the default after Clear and ReplaceRange.
        /// </summary>
        public TKey? Key { get; init; }

        /// <summary>The value that was replaced.</summary>
        public TValue? OldValue { get; init; }

        /// <summary>The one value that was set, added or removed, or that changed inside itself.</summary>
        public TValue? SingleValue { get; init; }

        /// <summary>The pairs that were cleared or replaced.</summary>
        public IReadOnlyList<KeyValuePair<TKey, TValue>>? MultipleItems { get; init; }
    }
}
