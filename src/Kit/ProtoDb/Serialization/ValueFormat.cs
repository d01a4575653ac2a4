/*
 * Pairs a wire type with delegates that read and write one value as an object, for callers that
 * know the type only at run time. Scalars finds a format by exact type; enum types aren't in it
 * and get theirs from OfEnum. Neither delegate handles the field header, so that must be read or
 * written first. Write unboxes, so a boxed int given to the format for long throws.
 */
using Brisko.ProtoSerializer;

namespace Brisko.ProtoDB;

/// <summary>How values of one type are written, each as a field of its own.</summary>
internal sealed record ValueFormat(WireType WireType, Func<ProtoReader, object> Read, Action<ProtoWriter, object> Write)
{
    /// <summary>The types that hold no fields themselves.</summary>
    public static readonly IReadOnlyDictionary<Type, ValueFormat> Scalars = new Dictionary<Type, ValueFormat>
    {
        [typeof(bool)] = new(
            WireType.Variant,
            reader => reader.ReadBoolean(),
            (writer, value) => writer.WriteBoolean((bool)value)
        ),
        [typeof(int)] = new(
            WireType.Variant,
            reader => reader.ReadInt32(),
            (writer, value) => writer.WriteInt32((int)value)
        ),
        [typeof(long)] = new(
            WireType.Variant,
            reader => reader.ReadInt64(),
            (writer, value) => writer.WriteInt64((long)value)
        ),
        [typeof(float)] = new(
            WireType.Fixed32,
            reader => reader.ReadSingle(),
            (writer, value) => writer.WriteSingle((float)value)
        ),
        [typeof(double)] = new(
            WireType.Fixed64,
            reader => reader.ReadDouble(),
            (writer, value) => writer.WriteDouble((double)value)
        ),
        [typeof(string)] = new(
            WireType.String,
            reader => reader.ReadString(),
            (writer, value) => writer.WriteString((string)value)
        ),
        [typeof(byte[])] = new(
            WireType.String,
            reader => reader.ReadBytes(),
            (writer, value) => writer.WriteBytes((byte[])value)
        ),
    };

    /// <summary>
    /// A number that names no member is still read, as an enum value without a name. Write unboxes
    /// to int, which throws for an enum with another underlying type.
    /// </summary>
    public static ValueFormat OfEnum(Type type) =>
        new(
            WireType.Variant,
            reader => Enum.ToObject(type, reader.ReadInt32()),
            (writer, value) => writer.WriteInt32((int)value)
        );
}
