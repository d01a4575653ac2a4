/*
 * Keeps the records in one dictionary by id and answers lookups by type from it. A load reads the
 * whole file, merges its records, fixes up all that are held, applies the last variants again and
 * only then sets IsLoaded. Fix-ups call back through GetDataByTypeAndId with the id of the asking
 * record, which fills UsedByMap when that is enabled. ApplyOverrides relies on the map to fix up,
 * besides the changed records, those that refer to them.
 */
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;

namespace Brisko.ProtoDB;

/// <summary>The configuration database: records of every type under ids that are unique across types.</summary>
/// <remarks>Used from one thread at a time.</remarks>
public sealed class ProtoDatabase : IProtoDatabase, IProtoDatabaseFixupMapper
{
    private readonly ProtoDatabaseSerializer? _deserializer;
    private readonly IExperimentOverrides? _overrides;
    private readonly Dictionary<string, ProtoData> _data = [];
    /// <summary>
    /// Read-only dictionaries by record type, made on demand. Whatever changes the set of records
    /// must empty this, or GetDataByType would give stale ones.
    /// </summary>
    private readonly Dictionary<Type, object> _cachedSearches = [];
    private readonly Observable<bool> _isLoaded = new();
    /// <summary>
    /// The assignments of the last ApplyOverrides, which a later load applies to its records; null
    /// until then.
    /// </summary>
    private IReadOnlyDictionary<string, object>? _variants;

    /// <param name="enableUsedByMap">
    /// Whether records that refer to an overridden one are fixed up again with it.
    /// </param>
    public ProtoDatabase(
        ProtoDatabaseSerializer? deserializer = null,
        IExperimentOverrides? overrides = null,
        bool enableUsedByMap = false
    )
    {
        if (overrides is not null)
        {
            // An overrides object works on the one database it points to, so one that has an owner
            // is refused before anything is changed.
            if (overrides.ProtoDB is not null)
            {
                throw new InvalidOperationException(
                    "You cannot share a IExperimentOverrides instance between multiple IProtoDatabase instances."
                );
            }
            overrides.ProtoDB = this;
            overrides.TrackOriginalValues = true;
        }
        _deserializer = deserializer;
        _overrides = overrides;
        UsedByMap = enableUsedByMap ? [] : null;
    }

    public event EventHandler<ChangedEventArgs>? Changed;

    public IReadOnlyObservable<bool> IsLoaded => _isLoaded;

    /// <summary>For each id, the ids of the records whose fix-up asked for it.</summary>
    public Dictionary<string, HashSet<string>>? UsedByMap { get; }

    /// <summary>Adds the records of a file, in place of those with the same ids. Nothing of a bad file is taken.</summary>
    public bool LoadFile(string path)
    {
        // Load handles bad content itself; this also catches a file that can't be opened, a
        // missing deserializer and a failing fix-up.
        try
        {
            using var file = File.OpenRead(path);
            return Load(file, path);
        }
        catch (Exception e)
        {
            Log<ProtoDatabase>.Error(e, $"Cannot load protoDB: {path}");
            _isLoaded.Value = false;
            return false;
        }
    }

    /// <inheritdoc cref="LoadFile"/>
    /// <param name="name">For the log.</param>
    /// <param name="replaceAll">Records that the file doesn't have go.</param>
    public bool Load(Stream file, string name, bool replaceAll = false)
    {
        if (_deserializer is null)
            throw new InvalidOperationException("This ProtoDatabase instance was constructed without a deserializer.");
        _isLoaded.Value = false;
        try
        {
            // The file is read to its end before _data is touched, so that a bad one leaves the
            // old records in place, though IsLoaded stays false.
            var records = _deserializer.Deserialize(file).Values;
            if (replaceAll)
                _data.Clear();
            Add(records);
        }
        catch (Exception e)
        {
            Log<ProtoDatabase>.Error(e, $"Cannot load protoDB: {name}");
            return false;
        }
        Log<ProtoDatabase>.Info("Protocol buffer file {0} loaded, size {1} bytes.", name, file.Length);
        // Fix-ups come first, as they fill the map by which ApplyOverrides finds the users of a
        // changed record. IsLoaded comes last, so that its observers see the finished records.
        FixUpAll();
        if (_variants is not null)
            ApplyOverrides(_variants);
        _isLoaded.Value = true;
        return true;
    }

    /// <summary>For who needs some rows more, as tests do.</summary>
    public void Add(IEnumerable<ProtoData> records)
    {
        foreach (var record in records)
            _data[record.Id] = record;
        _cachedSearches.Clear();
    }

    /// <summary>
    /// The last variants are kept, so the next load applies them again.
    /// </summary>
    public void Clear()
    {
        _overrides?.Clear();
        _data.Clear();
        _cachedSearches.Clear();
        _isLoaded.Value = false;
    }

    public ProtoSetting? GetSetting(string key) => GetDataByTypeAndId<ProtoSetting>(key);

    /// <summary>
    /// An id whose record has another type gives null, like an unknown id.
    /// </summary>
    public T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData => _data.GetValueOrDefault(id) as T;

    public T? GetDataByTypeAndId<T>(string id, string? usedById)
        where T : ProtoData
    {
        if (usedById is not null && UsedByMap is not null)
        {
            if (!UsedByMap.TryGetValue(id, out var users))
                UsedByMap.Add(id, users = []);
            users.Add(usedById);
        }
        return GetDataByTypeAndId<T>(id);
    }

    public IReadOnlyDictionary<string, T> GetDataByType<T>()
        where T : ProtoData
    {
        if (!_cachedSearches.TryGetValue(typeof(T), out var found))
            _cachedSearches.Add(typeof(T), found = GetDataByTypeUncached<T>().AsReadOnly());
        return (IReadOnlyDictionary<string, T>)found;
    }

    public Dictionary<string, T> GetDataByTypeUncached<T>()
        where T : ProtoData => _data.Values.OfType<T>().ToDictionary(record => record.Id);

    public void ApplyOverrides(IReadOnlyDictionary<string, object> variants)
    {
        if (_overrides is null)
        {
            throw new InvalidOperationException(
                "This ProtoDatabase instance was constructed without an IExperimentOverrides instance."
            );
        }
        _variants = variants;
        // WithUsers returns a finished set of its own, so fix-ups may add to UsedByMap during this
        // loop. An id without a record is passed over.
        foreach (var id in WithUsers(_overrides.Apply(variants).Keys))
            _data.GetValueOrDefault(id)?.PostLoadFixup(this);
        Changed?.Invoke(this, new ChangedEventArgs(variants));
    }

    private void FixUpAll()
    {
        if (_data.Count == 0)
        {
            Log<ProtoDatabase>.Error(
                "PROTO DATABASE LOAD FAILURE ---------- The proto database is empty, which indicates that it is not set up properly. The game cannot run without the ProtoDatabase."
            );
        }
        // A fix-up must not add records under new ids, since that would change _data while it is
        // enumerated.
        foreach (var record in _data.Values)
            record.PostLoadFixup(this);
    }

    /// <summary>The ids with those of all records that stand on them, directly or through others.</summary>
    private HashSet<string> WithUsers(IEnumerable<string> ids)
    {
        HashSet<string> all = [.. ids];
        if (UsedByMap is null)
            return all;
        var open = new Queue<string>(all);
        while (open.TryDequeue(out var id))
        {
            foreach (var user in UsedByMap.GetValueOrDefault(id) ?? [])
            {
                // Add is false for an id already found, which ends cycles. If B refers to A and C
                // to B, a change of A gives A, B and C.
                if (all.Add(user))
                    open.Enqueue(user);
            }
        }
        return all;
    }
}
