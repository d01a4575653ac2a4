using System.Collections;

namespace Brisko.ObservableFramework;

/// <summary>A list that announces every change of its content: first that it changed, then what changed and where.</summary>
public class ObservableList<T> : INotifyOnChanged, IList<T>, IReadOnlyList<T>, IList
{
    public ObservableList() => InnerList = [];

    public ObservableList(int capacity) => InnerList = new List<T>(capacity);

    public event EventHandler<EventArgs?>? Changed;

    public event EventHandler<ModifiedEventArgs>? CollectionModified;

    public int Count => InnerList.Count;

    public bool IsReadOnly => false;

    protected List<T> InnerList { get; }

    private bool HasListeners => Changed is not null || CollectionModified is not null;

    public T this[int index]
    {
        get => InnerList[index];
        set
        {
            var oldItem = InnerList[index];
            if (EqualityComparer<T>.Default.Equals(value, oldItem))
                return;
            InnerList[index] = value;
            RaiseCollectionModified(ListModification.Set, index, value, oldItem);
        }
    }

    public bool Contains(T item) => InnerList.Contains(item);

    public int IndexOf(T item) => InnerList.IndexOf(item);

    public void CopyTo(T[] array, int arrayIndex) => InnerList.CopyTo(array, arrayIndex);

    public List<T>.Enumerator GetEnumerator() => InnerList.GetEnumerator();

    public void Add(T item)
    {
        InnerList.Add(item);
        RaiseCollectionModified(ListModification.Add, Count - 1, item);
    }

    /// <summary>Appends all items under one announcement, which also comes when there are none.</summary>
    public void AddRange(IEnumerable<T> collection)
    {
        var start = Count;
        var items = new List<T>(collection);
        InnerList.AddRange(items);
        RaiseCollectionModified(ListModification.AddRange, start, items: items);
    }

    public void Insert(int index, T item)
    {
        InnerList.Insert(index, item);
        RaiseCollectionModified(ListModification.Insert, index, item);
    }

    public bool Remove(T item)
    {
        var index = InnerList.IndexOf(item);
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        var item = InnerList[index];
        InnerList.RemoveAt(index);
        RaiseCollectionModified(ListModification.Remove, index, item);
    }

    /// <summary>Removes every item that passes the test, each with its own announcement.</summary>
    /// <returns>How many items were removed.</returns>
    public int RemoveAll(Predicate<T> predicate)
    {
        if (!HasListeners)
            return InnerList.RemoveAll(predicate);
        var countBefore = Count;
        for (var index = 0; index < Count; )
        {
            if (predicate(InnerList[index]))
                RemoveAt(index);
            else
                index++;
        }
        return countBefore - Count;
    }

    public void Clear()
    {
        if (Count == 0)
            return;
        var items = HasListeners ? new List<T>(InnerList) : null;
        InnerList.Clear();
        if (items is not null)
            RaiseCollectionModified(ListModification.Clear, -1, items: items);
    }

    private void RaiseCollectionModified(
        ListModification modification,
        int index,
        T? item = default,
        T? oldItem = default,
        IReadOnlyList<T>? items = null
    )
    {
        Changed?.Invoke(this, EventArgs.Empty);
        CollectionModified?.Invoke(
            this,
            new ModifiedEventArgs(modification, index)
            {
                OldItem = oldItem,
                SingleItem = item,
                MultipleItems = items,
            }
        );
    }

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool IList.IsFixedSize => false;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => ((ICollection)InnerList).SyncRoot;

    object? IList.this[int index]
    {
        get => this[index];
        set => this[index] = (T)value!;
    }

    int IList.Add(object? value)
    {
        Add((T)value!);
        return Count - 1;
    }

    bool IList.Contains(object? value) => Contains((T)value!);

    int IList.IndexOf(object? value) => IndexOf((T)value!);

    void IList.Insert(int index, object? value) => Insert(index, (T)value!);

    void IList.Remove(object? value) => Remove((T)value!);

    void ICollection.CopyTo(Array array, int index) => ((ICollection)InnerList).CopyTo(array, index);

    public sealed class ModifiedEventArgs(ListModification modification, int index) : EventArgs
    {
        public ListModification Modification { get; } = modification;

        /// <summary>Where the change happened; -1 when the list was cleared.</summary>
        public int Index { get; } = index;

        /// <summary>The item that was replaced.</summary>
        public T? OldItem { get; init; }

        /// <summary>The one item that was set, added, inserted or removed.</summary>
        public T? SingleItem { get; init; }

        /// <summary>The items that were appended together, or cleared.</summary>
        public IReadOnlyList<T>? MultipleItems { get; init; }
    }
}
