using System.Collections.Concurrent;
using Lexaloo.Common.Tasks;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>
/// How models on the device are written is found out type by type, the first time they are. That takes longer than a frame
/// may, so another thread does it before.
/// </summary>
public static class StoredTypes
{
    private static readonly ConcurrentDictionary<Type, bool> Known = [];

    /// <summary>Learns them on another thread.</summary>
    public static Task LearnAside(IReadOnlyCollection<Type> types) =>
        types.All(Known.ContainsKey)
            ? Task.CompletedTask
            : Aside.Run(() =>
            {
                foreach (var type in types)
                    Learn(type);
            });

    /// <param name="type">With all that it holds.</param>
    public static void Learn(Type type)
    {
        if (!Known.TryAdd(type, true))
            return;
        var parts = LexaJsonSerializer.LocalStorageSettings.ContractResolver!.ResolveContract(type) switch
        {
            // A converter may write what is no member.
            JsonObjectContract model => model
                .Properties.Where(static member => !member.Ignored)
                .Select(static member => member.PropertyType)
                .Concat(type.GetNestedTypes().Where(static part => !part.ContainsGenericParameters)),
            JsonArrayContract list => [list.CollectionItemType],
            JsonDictionaryContract map => [map.DictionaryKeyType, map.DictionaryValueType],
            _ => [],
        };
        foreach (var part in parts.OfType<Type>())
            Learn(part);
    }
}
