using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>Finds the converters of types that name none themselves.</summary>
/// <param name="converters">Converters by their types; both may be open generic ones.</param>
/// <param name="emptiesCollections">
/// Before they are read: what a new model begins with would come back at every start.
/// </param>
public class LexaJsonContractResolver(IReadOnlyDictionary<Type, Type> converters, bool emptiesCollections = true)
    : DefaultContractResolver
{
    internal bool EmptiesCollections => emptiesCollections;

    protected override JsonConverter? ResolveContractConverter(Type objectType) =>
        base.ResolveContractConverter(objectType)
        ?? (FindConverter(objectType) is { } converter ? (JsonConverter?)Activator.CreateInstance(converter) : null);

    /// <summary>The usual one compiles code for each member, which takes longer than all that a start reads with it.</summary>
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        new ReflectionValueProvider(member);

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = IsPlain(objectType, typeof(List<>))
            ? Complete(new JsonArrayContract(objectType))
            : base.CreateArrayContract(objectType);
        if (emptiesCollections && contract.CollectionItemType is { } item)
            contract.OnDeserializingCallbacks.Add(Emptying(item));
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = IsPlain(objectType, typeof(Dictionary<,>))
            ? Complete(new JsonDictionaryContract(objectType) { DictionaryKeyResolver = ResolveDictionaryKey })
            : base.CreateDictionaryContract(objectType);
        if (emptiesCollections && contract is { DictionaryKeyType: { } key, DictionaryValueType: { } value })
            contract.OnDeserializingCallbacks.Add(Emptying(typeof(KeyValuePair<,>).MakeGenericType(key, value)));
        return contract;
    }

    private static bool IsPlain(Type type, Type definition) =>
        type.IsConstructedGenericType && type.GetGenericTypeDefinition() == definition;

    /// <summary>
    /// The usual way looks through all methods for callbacks, which plain collections have none of, and keeps them with
    /// all classes that they name.
    /// </summary>
    private T Complete<T>(T contract)
        where T : JsonContract
    {
        contract.Converter = ResolveContractConverter(contract.UnderlyingType);
        contract.DefaultCreator = () => Activator.CreateInstance(contract.CreatedType)!;
        return contract;
    }

    private static SerializationCallback Emptying(Type item)
    {
        var empty = typeof(LexaJsonContractResolver)
            .GetMethod(nameof(Empty), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(item)
            .CreateDelegate<Action<object>>();
        return (collection, _) => empty(collection);
    }

    private static void Empty<T>(object collection)
    {
        if (collection is ICollection<T> { IsReadOnly: false, Count: > 0 } items)
            items.Clear();
    }

    private Type? FindConverter(Type type) =>
        type.IsConstructedGenericType
            ? converters.GetValueOrDefault(type.GetGenericTypeDefinition())?.MakeGenericType(type.GetGenericArguments())
            : converters.GetValueOrDefault(type);
}
