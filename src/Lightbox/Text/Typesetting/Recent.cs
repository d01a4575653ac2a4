namespace Lightbox.Typesetting;

/// <summary>Keeps what was made lately of texts: all that was made of the last <paramref name="room"/> characters.</summary>
internal sealed class Recent<TKey, TValue>(int room)
    where TKey : notnull
{
    // Short texts cost something too.
    private const int SmallestSize = 50;

    private Dictionary<TKey, TValue> _young = [];
    private Dictionary<TKey, TValue> _old = [];
    private int _used;

    public bool TryGet(TKey key, int size, out TValue value)
    {
        if (_young.TryGetValue(key, out value!))
            return true;
        if (!_old.Remove(key, out value!))
            return false;
        Add(key, size, value);
        return true;
    }

    public void Add(TKey key, int size, TValue value)
    {
        size = Math.Max(size, SmallestSize);
        if (_used + size > room)
        {
            (_old, _young) = (_young, _old);
            _young.Clear();
            _used = 0;
        }
        _used += size;
        _young[key] = value;
    }
}
