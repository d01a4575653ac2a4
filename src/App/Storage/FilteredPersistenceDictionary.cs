using Lexaloo.Common.Json;

namespace Lexaloo.App;

/// <summary>Holds all that was met since the start of the app, but stores only what passes its filter.</summary>
public abstract class FilteredPersistenceDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
    where TValue : IIdentifiable<TKey>
{
    private Func<TKey, TValue, bool>? _persistenceFilter;

    /// <summary>Without a filter, all is stored.</summary>
    public void SetPersistenceFilter(Func<TKey, TValue, bool>? filter) => _persistenceFilter = filter;

    public TValue GetOrAddEntry(TKey id)
    {
        if (!TryGetValue(id, out var value))
            Add(id, value = CreateEntry(id));
        return value;
    }

    public bool ShouldPersist(TValue value) => _persistenceFilter?.Invoke(value.Identifier, value) ?? true;

    public IEnumerable<TValue> GetPersistedValues() => Values.Where(ShouldPersist);

    /// <returns>The keys that went.</returns>
    public virtual List<TKey> Prune(IReadOnlySet<TKey> idsToKeep)
    {
        var gone = Keys.Where(id => !idsToKeep.Contains(id)).ToList();
        gone.ForEach(id => Remove(id));
        return gone;
    }

    protected abstract TValue CreateEntry(TKey id);
}
