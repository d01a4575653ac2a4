using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Common.Json;

/// <summary>
/// Takes over no null where a new model has an object or a collection: whoever reads it expects one, and would stop the
/// start.
/// </summary>
internal sealed class StoredValueProvider(MemberInfo member) : IValueProvider
{
    private readonly ReflectionValueProvider _values = new(member);

    public object? GetValue(object target) => _values.GetValue(target);

    public void SetValue(object target, object? value)
    {
        if (value is not null || _values.GetValue(target) is null or string or ValueType)
            _values.SetValue(target, value);
    }
}
