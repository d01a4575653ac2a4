using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>Finds the converters of types that name none themselves.</summary>
/// <param name="converters">Converters by their types; both may be open generic ones.</param>
public class LexaJsonContractResolver(IReadOnlyDictionary<Type, Type> converters) : DefaultContractResolver
{
    protected override JsonConverter? ResolveContractConverter(Type objectType) =>
        base.ResolveContractConverter(objectType)
        ?? (FindConverter(objectType) is { } converter ? (JsonConverter?)Activator.CreateInstance(converter) : null);

    private Type? FindConverter(Type type) =>
        type.IsConstructedGenericType
            ? converters.GetValueOrDefault(type.GetGenericTypeDefinition())?.MakeGenericType(type.GetGenericArguments())
            : converters.GetValueOrDefault(type);
}
