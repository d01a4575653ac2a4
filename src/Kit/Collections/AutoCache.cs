namespace Brisko.Core.Util;

/// <summary>
/// Loads what it lacks and keeps it, nulls too, until it is full; from then on it loads again each time. One load runs at a
/// time.
/// </summary>
public sealed class AutoCache<T1, T2>(Func<T1, T2> lazyLoadFunc, int capacity)
    where T1 : notnull
{
    private readonly Lock _sync = new();
    private readonly Dictionary<T1, T2> _cache = [];

    public int Capacity { get; } = capacity;

    public T2 this[T1 key] => GetOrCache(key);

    public T2 GetOrCache(T1 key)
    {
        lock (_sync)
        {
            if (_cache.TryGetValue(key, out var value))
                return value;
            value = lazyLoadFunc(key);
            // The loader may have looked up keys itself.
            if (_cache.Count < Capacity)
                _cache.TryAdd(key, value);
            return value;
        }
    }
}
