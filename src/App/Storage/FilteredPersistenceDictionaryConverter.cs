using Lexaloo.Common.Json;
using Lexaloo.Common.Json.Converters;
using Newtonsoft.Json;

namespace Lexaloo.App;

public sealed class FilteredPersistenceDictionaryConverter<TDict, TKey, TValue>
    : ListDictionaryConverterBase<TDict, TKey, TValue>
    where TDict : FilteredPersistenceDictionary<TKey, TValue>, new()
    where TKey : notnull
    where TValue : IIdentifiable<TKey>
{
    public override void WriteJson(JsonWriter writer, TDict? dictionary, JsonSerializer serializer) =>
        serializer.Serialize(writer, dictionary?.GetPersistedValues().ToList());
}
