/*
 * Builds one object of each type to learn what its members start with, marks those that start with
 * something else than their type's default, and has values read back set through
 * StoredValueProvider.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>
/// Writes members that are 0, false or null where a new object holds something else: left out, they would come back as
/// that.
/// </summary>
internal sealed class LocalStorageContractResolver(IReadOnlyDictionary<Type, Type> converters)
    : LexaJsonContractResolver(converters)
{
    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        // A type without a default creator gives no start values to compare, so its contract stays
        // as the base made it.
        if (contract.DefaultCreator?.Invoke() is not { } newObject)
            return contract;
        foreach (var member in contract.Properties.Where(member => member is { Readable: true, Ignored: false }))
        {
            var start = member.ValueProvider!.GetValue(newObject);
            // A bool that starts as true is marked, so its false is written; an int that starts at
            // 0 is not. A handling that the member already has is kept.
            if (start is not null && !start.Equals(DefaultOf(member.PropertyType!)))
                member.DefaultValueHandling ??= DefaultValueHandling.Include;
        }
        return contract;
    }

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new StoredValueProvider(member);

    private static object? DefaultOf(Type type) =>
        type.IsValueType && Nullable.GetUnderlyingType(type) is null ? Activator.CreateInstance(type) : null;
}
