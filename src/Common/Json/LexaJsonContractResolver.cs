using System.Collections.Concurrent;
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
    private const BindingFlags Properties = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance;

    private static readonly Type[] Marks =
    [
        typeof(JsonPropertyAttribute),
        typeof(JsonIgnoreAttribute),
        typeof(JsonConverterAttribute),
    ];

    private static readonly ConcurrentDictionary<Type, NamingStrategy> Names = [];

    internal bool EmptiesCollections => emptiesCollections;

    protected override JsonConverter? ResolveContractConverter(Type objectType) =>
        base.ResolveContractConverter(objectType)
        ?? (FindConverter(objectType) is { } converter ? (JsonConverter?)Activator.CreateInstance(converter) : null);

    /// <summary>The usual one compiles code for each member, which takes longer than all that a start reads with it.</summary>
    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        new ReflectionValueProvider(member);

    /// <summary>The usual way looks at private fields, too, of which there is one behind each property.</summary>
    protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
        [
            .. objectType.GetFields(BindingFlags.Public | BindingFlags.Instance),
            .. objectType
                .GetProperties(Properties)
                .Where(static property =>
                    property.GetIndexParameters().Length == 0
                    && (
                        property.GetMethod is { IsPublic: true }
                        || property.SetMethod is { IsPublic: true }
                        || property.IsDefined(typeof(JsonPropertyAttribute))
                    )
                )
                // Only from there a base's private setter can be reached.
                .Select(property =>
                    property.CanWrite || property.DeclaringType == objectType
                        ? property
                        : property.DeclaringType!.GetProperty(property.Name, Properties | BindingFlags.DeclaredOnly)!
                ),
        ];

    /// <summary>The usual way asks for ten kinds of attributes and two other members, of which most have none.</summary>
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization) =>
        memberSerialization == MemberSerialization.OptOut
        && member is PropertyInfo property
        // Others have the marks of what they override.
        && property.GetMethod == property.GetMethod?.GetBaseDefinition()
        && !Marks.Any(mark => member.IsDefined(mark, inherit: false))
            ? new JsonProperty
            {
                PropertyName = NamesOf(member.DeclaringType!).GetPropertyName(member.Name, hasSpecifiedName: false),
                UnderlyingName = member.Name,
                DeclaringType = member.DeclaringType,
                PropertyType = property.PropertyType,
                AttributeProvider = new ReflectionAttributeProvider(member),
                ValueProvider = CreateMemberValueProvider(member),
                Readable = property.GetMethod is { IsPublic: true },
                Writable = property.SetMethod is { IsPublic: true },
            }
            : base.CreateProperty(member, memberSerialization);

    protected override JsonPrimitiveContract CreatePrimitiveContract(Type objectType) =>
        Complete(new JsonPrimitiveContract(objectType));

    /// <summary>Only what needs something for its constructor is made the usual way.</summary>
    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        if (objectType.IsValueType || objectType.IsAbstract || objectType.GetConstructor([]) is null)
            return base.CreateObjectContract(objectType);
        var model = objectType.GetCustomAttribute<JsonObjectAttribute>();
        var contract = Complete(
            new JsonObjectContract(objectType)
            {
                MemberSerialization = model?.MemberSerialization ?? MemberSerialization.OptOut,
                ItemNullValueHandling =
                    model?.ItemNullValueHandling == NullValueHandling.Ignore ? NullValueHandling.Ignore : null,
            }
        );
        foreach (var member in CreateProperties(objectType, contract.MemberSerialization))
            contract.Properties.Add(member);
        return contract;
    }

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        var contract = Complete(new JsonArrayContract(objectType));
        if (emptiesCollections && contract.CollectionItemType is { } item)
            contract.OnDeserializingCallbacks.Add(Emptying(item));
        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        var contract = Complete(
            new JsonDictionaryContract(objectType) { DictionaryKeyResolver = ResolveDictionaryKey }
        );
        if (emptiesCollections && contract is { DictionaryKeyType: { } key, DictionaryValueType: { } value })
            contract.OnDeserializingCallbacks.Add(Emptying(typeof(KeyValuePair<,>).MakeGenericType(key, value)));
        return contract;
    }

    private static NamingStrategy NamesOf(Type type) =>
        Names.GetOrAdd(type, static type =>
            type.GetCustomAttribute<JsonObjectAttribute>()?.NamingStrategyType is { } names
                ? (NamingStrategy)Activator.CreateInstance(names)!
                : new DefaultNamingStrategy()
        );

    /// <summary>
    /// The usual way looks through all methods for callbacks, which models have none of, and keeps them with all classes
    /// that they name.
    /// </summary>
    private T Complete<T>(T contract)
        where T : JsonContract
    {
        contract.Converter = ResolveContractConverter(
            Nullable.GetUnderlyingType(contract.UnderlyingType) ?? contract.UnderlyingType
        );
        if (
            contract.CreatedType is { IsAbstract: false } made
            && (made.IsValueType || made.GetConstructor([]) is not null)
        )
            contract.DefaultCreator = () => Activator.CreateInstance(made)!;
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
