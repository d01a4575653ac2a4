namespace Lexaloo.Common.Collections;

/// <summary>Keeps as many entries as it may, and lets go of the one that was not used for longest.</summary>
/// <param name="onItemRemoved">Is told of every entry that leaves.</param>
public sealed class LRUCache<TKey, TValue>(int capacity, Action<TKey, TValue>? onItemRemoved = null)
    where TKey : notnull
{
    private readonly int _capacity =
        capacity > 0 ? capacity : throw new ArgumentOutOfRangeException(nameof(capacity), "A cache holds something.");

    private readonly Dictionary<TKey, LinkedListNode<KeyValuePair<TKey, TValue>>> _cacheMap = [];

    /// <summary>The entry used last comes last.</summary>
    private readonly LinkedList<KeyValuePair<TKey, TValue>> _lruList = [];

    /// <returns>The default value for a key that is not there.</returns>
    public TValue? Get(TKey key)
    {
        if (!_cacheMap.TryGetValue(key, out var node))
            return default;
        _lruList.Remove(node);
        _lruList.AddLast(node);
        return node.Value.Value;
    }

    /// <exception cref="ArgumentException">The key is there already.</exception>
    public void Add(TKey key, TValue val)
    {
        if (ContainsKey(key))
            throw new ArgumentException($"The cache has an entry for {key}.", nameof(key));
        if (_cacheMap.Count >= _capacity)
            RemoveOldest();
        _cacheMap.Add(key, _lruList.AddLast(KeyValuePair.Create(key, val)));
    }

    /// <summary>Doesn't count as a use.</summary>
    public bool ContainsKey(TKey key) => _cacheMap.ContainsKey(key);

    public void Clear()
    {
        if (onItemRemoved is not null)
        {
            foreach (var (key, value) in _lruList)
                onItemRemoved(key, value);
        }
        _cacheMap.Clear();
        _lruList.Clear();
    }

    private void RemoveOldest()
    {
        var (key, value) = _lruList.First!.Value;
        _lruList.RemoveFirst();
        _cacheMap.Remove(key);
        onItemRemoved?.Invoke(key, value);
    }
}
