using System.Reflection;
using Brisko.ProtoSerializer;

namespace Brisko.ProtoDB;

/// <summary>A property that is stored in the messages of its class.</summary>
internal sealed class MessageField(PropertyInfo property, ValueFormat format, object newMessage)
{
    private readonly Type? _elementType = ElementTypeOf(property.PropertyType);

    private readonly object? _zero = property.PropertyType.IsValueType
        ? Activator.CreateInstance(property.PropertyType)
        : null;

    // An absent field is read as the value that a new object has, so a zero is left out only where that is zero too.
    private readonly object? _initialValue = property.GetValue(newMessage);

    public int Number { get; } = property.GetCustomAttribute<ProtoMemberAttribute>()!.Tag;

    /// <returns>The type of the elements of a repeated field.</returns>
    public static Type? ElementTypeOf(Type type) =>
        type.IsArray && type != typeof(byte[]) ? type.GetElementType() : null;

    /// <summary>Reads the value into the object; of a repeated field, all values that follow one another.</summary>
    public void Read(ProtoReader reader, object message) =>
        property.SetValue(message, _elementType is null ? format.Read(reader) : ReadAll(reader, _elementType));

    public void Write(ProtoWriter writer, object message)
    {
        var value = property.GetValue(message);
        if (value is null || (value.Equals(_zero) && Equals(_initialValue, _zero)))
            return;
        foreach (var element in _elementType is null ? new[] { value } : (Array)value)
        {
            writer.WriteFieldHeader(Number, format.WireType);
            format.Write(writer, element);
        }
    }

    private Array ReadAll(ProtoReader reader, Type elementType)
    {
        var values = new List<object>();
        do
        {
            values.Add(format.Read(reader));
        } while (reader.TryReadFieldHeader(Number));
        var array = Array.CreateInstance(elementType, values.Count);
        for (var i = 0; i < values.Count; i++)
            array.SetValue(values[i], i);
        return array;
    }
}
