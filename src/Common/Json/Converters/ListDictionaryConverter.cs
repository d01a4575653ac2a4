namespace Lexaloo.Common.Json.Converters;

public sealed class ListDictionaryConverter<TKey, TValue>
    : ListDictionaryConverterBase<Dictionary<TKey, TValue>, TKey, TValue>
    where TKey : notnull
    where TValue : IIdentifiable<TKey>;
