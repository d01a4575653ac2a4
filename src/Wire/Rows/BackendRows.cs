/*
 * Keeps rows as JSON arrays under their class names, and turns a class's array into objects only
 * when All first asks for it. Write and Read are the two ends of the same text, so renaming a row
 * class cuts it off from text already written.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Wire;

/// <summary>The rows that only the back end reads, by their classes.</summary>
public sealed class BackendRows(IReadOnlyDictionary<string, JArray> rows)
{
    /// <summary>
    /// Holds a T[] for each class once read, so that later calls share the same row objects. It is
    /// also the lock that guards itself.
    /// </summary>
    private readonly Dictionary<Type, object> _read = [];

    public static BackendRows None { get; } = new(new Dictionary<string, JArray>());

    public static IEnumerable<Type> Classes { get; } =
    [
        .. typeof(IBackendRow)
            .Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(IBackendRow)) && type.IsClass),
    ];

    /// <summary>In the order in which they were written, file after file.</summary>
    public IReadOnlyList<T> All<T>()
        where T : IBackendRow
    {
        lock (_read)
        {
            // A class without rows is remembered as an empty array. If the conversion throws,
            // nothing is stored and the next call tries again.
            if (!_read.TryGetValue(typeof(T), out var known))
                _read.Add(
                    typeof(T),
                    known = rows.TryGetValue(typeof(T).Name, out var written)
                        ? written.ToObject<T[]>()!
                        : Array.Empty<T>()
                );
            return (IReadOnlyList<T>)known;
        }
    }

    public static string Write(IEnumerable<IBackendRow> rows) =>
        JsonConvert.SerializeObject(
            rows.GroupBy(static row => row.GetType().Name)
                .ToDictionary(static all => all.Key, static all => all.ToArray()),
            Formatting.Indented
        );

    public static BackendRows Read(string text) =>
        new(JsonConvert.DeserializeObject<Dictionary<string, JArray>>(text) ?? []);
}
