using Brisko.Core.QLogger;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>
/// Stores a dictionary as the list of its values. What is read for a model in use is added to its dictionary, in the place
/// of values with the same keys.
/// </summary>
public class ListDictionaryConverterBase<TDict, TKey, TValue> : JsonConverter<TDict>
    where TDict : class, IDictionary<TKey, TValue>, new()
    where TValue : IIdentifiable<TKey>
{
    public override void WriteJson(JsonWriter writer, TDict? dictionary, JsonSerializer serializer) =>
        serializer.Serialize(writer, dictionary?.Values.ToList());

    public override TDict? ReadJson(
        JsonReader reader,
        Type objectType,
        TDict? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        if (serializer.Deserialize<List<TValue?>>(reader) is not { } values)
            return existingValue;

        var dictionary = existingValue ?? new TDict();
        if (serializer.ContractResolver is LexaJsonContractResolver { EmptiesCollections: true })
            dictionary.Clear();
        var keys = new HashSet<TKey>();
        foreach (var value in values)
        {
            if (value is null)
                throw new JsonSerializationException($"There is an empty entry at {reader.Path}.");
            if (!keys.Add(value.Identifier))
            {
                Log<ListDictionaryConverterBase<TDict, TKey, TValue>>.Warn(
                    "Duplicate key found in serialization {0}",
                    value.Identifier
                );
            }
            dictionary[value.Identifier] = value;
        }
        return dictionary;
    }
}
