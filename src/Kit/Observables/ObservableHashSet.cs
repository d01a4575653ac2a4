/*
 * Wraps a HashSet and raises CollectionModified after its content has changed. Changes to one item
 * carry that item, while Clear and ExceptWith carry a set of what went away. Those two first check
 * for subscribers and, without any, change the set directly and spare the bookkeeping. There is no
 * plain Changed event here, so the set can't be a source for the data flow listeners, which need
 * INotifyOnChanged.
 */
using System.Collections;

namespace Brisko.ObservableFramework;

/// <summary>A set that announces every change of its content.</summary>
public class ObservableHashSet<T> : ICollection<T>, IReadOnlyCollection<T>
{
    /// <summary>
    /// Not readonly, because Clear may put a new set in its place; don't hold on to the reference
    /// across calls.
    /// </summary>
    private HashSet<T> _innerHashSet;

    public ObservableHashSet() => _innerHashSet = [];

    /// <summary>
    /// Copies the items, so later changes to the collection don't show here; duplicates collapse
    /// into one.
    /// </summary>
    public ObservableHashSet(IEnumerable<T> collection) => _innerHashSet = new HashSet<T>(collection);

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => _innerHashSet.Count;

    public bool IsReadOnly => false;

    public bool Contains(T item) => _innerHashSet.Contains(item);

    public void CopyTo(T[] array, int arrayIndex) => _innerHashSet.CopyTo(array, arrayIndex);

    public HashSet<T>.Enumerator GetEnumerator() => _innerHashSet.GetEnumerator();

    /// <returns>Whether the item was not in the set before.</returns>
    public bool Add(T item)
    {
        if (!_innerHashSet.Add(item))
            return false;
        RaiseCollectionModified(HashSetModification.Add, item);
        return true;
    }

    public bool Remove(T item)
    {
        if (!_innerHashSet.Remove(item))
            return false;
        RaiseCollectionModified(HashSetModification.Remove, item);
        return true;
    }

    public void Clear()
    {
        if (Count == 0)
            return;
        if (CollectionModified is null)
        {
            _innerHashSet.Clear();
            return;
        }
        // Hands the old set itself to the subscribers instead of copying it. This object goes on
        // with a fresh one, so later additions don't show up in what they received.
        var items = _innerHashSet;
        _innerHashSet = [];
        RaiseCollectionModified(HashSetModification.Clear, items);
    }

    /// <summary>
    /// Announces only the items that were really in the set, all in one event, and nothing if there
    /// were none.
    /// </summary>
    public void ExceptWith(IEnumerable<T> collection)
    {
        if (CollectionModified is null)
        {
            _innerHashSet.ExceptWith(collection);
            return;
        }
        var removed = new HashSet<T>(_innerHashSet);
        _innerHashSet.ExceptWith(collection);
        // What was there before, less what is left, is what was removed: {1, 2, 3} without {2, 5}
        // leaves {1, 3}, so the copy shrinks to {2} and the 5 is not reported.
        removed.ExceptWith(_innerHashSet);
        if (removed.Count > 0)
            RaiseCollectionModified(HashSetModification.RemoveRange, removed);
    }

    /// <summary>Announces that a member of the set changed inside itself.</summary>
    public void RaiseItemModified(T item)
    {
        // An item outside the set throws, so subscribers hear of inner changes only for members.
        if (!Contains(item))
            throw new KeyNotFoundException();
        RaiseCollectionModified(HashSetModification.ItemModified, item);
    }

    protected void RaiseCollectionModified(HashSetModification modification, T item) =>
        CollectionModified?.Invoke(this, new ModifiedEventArgs(modification) { SingleItem = item });

    protected void RaiseCollectionModified(HashSetModification modification, IReadOnlySet<T> items) =>
        CollectionModified?.Invoke(this, new ModifiedEventArgs(modification) { MultipleItems = items });

    void ICollection<T>.Add(T item) => Add(item);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Modification tells which property to read: SingleItem for a change to one item,
    /// MultipleItems for a group. The other keeps its default, which for a value type such as int
    /// is 0 and looks like a real item.
    /// </summary>
    public sealed class ModifiedEventArgs(HashSetModification modification) : EventArgs
    {
        public HashSetModification Modification { get; } = modification;

        /// <summary>The one item that was added or removed, or that changed inside itself.</summary>
        public T? SingleItem { get; init; }

        /// <summary>The items that were added, removed or cleared together.</summary>
        public IReadOnlySet<T>? MultipleItems { get; init; }
    }
}
