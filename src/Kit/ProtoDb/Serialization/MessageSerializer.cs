/*
 * Turns objects into messages of numbered fields and back, by reflection over their ProtoMember
 * properties. Read and Write take one class at a time: its format gives the fields it declares and
 * its direct subclasses, and a nested message or subclass goes through ReadSubItem or
 * WriteSubItem, which call them again. Formats are built on first use and cached by type.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Brisko.ProtoSerializer;

namespace Brisko.ProtoDB;

/// <summary>
/// Reads and writes objects by the field numbers that stand on their classes. An object of a subclass lies in one field
/// of its base's message, whose number tells the subclass.
/// </summary>
/// <param name="subclasses">Every class that may stand in its base's place.</param>
internal sealed class MessageSerializer(IEnumerable<Type> subclasses)
{
    /// <summary>
    /// Grouped by direct base, so a class in between must be listed too for its subclasses to be
    /// found.
    /// </summary>
    private readonly ILookup<Type, Type> _subclassesByBase = subclasses.ToLookup(type => type.BaseType!);
    private readonly ConcurrentDictionary<Type, MessageFormat> _formats = new();

    public object Read(ProtoReader reader, Type type)
    {
        var format = FormatOf(type);
        var message = Activator.CreateInstance(type)!;
        while (reader.ReadFieldHeader() is var number and not 0)
        {
            // The subclass object replaces the one made above, so its field has to come before the
            // base's own fields, whose values would be dropped with the replaced object. Unknown
            // numbers are skipped, so a record of an unlisted class stays a bare ProtoData.
            if (format.Subclasses.TryGetValue(number, out var subclass))
                message = ReadSubItem(reader, subclass);
            else if (format.Fields.TryGetValue(number, out var field))
                field.Read(reader, message);
            else
                reader.SkipField();
        }
        return message;
    }

    public void Write(ProtoWriter writer, object message, Type type)
    {
        var format = FormatOf(type);
        // The type is the level being written, not the object's class. A ProtoSetting written as
        // ProtoData gets field 300, and inside it, at its own level, field 2 with the text.
        if (message.GetType() != type)
        {
            var (number, subclass) = format.Subclasses.FirstOrDefault(pair => pair.Value.IsInstanceOfType(message));
            if (subclass is null)
                throw new ArgumentException($"Invalid type! {message.GetType()} is not known as a {type}.");
            writer.WriteFieldHeader(number, WireType.String);
            WriteSubItem(writer, message, subclass);
        }
        foreach (var field in format.Fields.Values)
            field.Write(writer, message);
    }

    private object ReadSubItem(ProtoReader reader, Type type)
    {
        var enclosingEnd = reader.StartSubItem();
        var message = Read(reader, type);
        reader.EndSubItem(enclosingEnd);
        return message;
    }

    private void WriteSubItem(ProtoWriter writer, object message, Type type)
    {
        // The content is written apart first, because its length precedes it in the stream.
        var content = new ProtoWriter();
        Write(content, message, type);
        writer.WriteBytes(content.WrittenBytes);
    }

    /// <summary>
    /// Threads that meet here may both build a format, but GetOrAdd stores and returns one.
    /// </summary>
    private MessageFormat FormatOf(Type type) =>
        _formats.TryGetValue(type, out var format) ? format : _formats.GetOrAdd(type, CreateFormat);

    private MessageFormat CreateFormat(Type type)
    {
        // Needs a constructor without parameters; MessageField takes the initial values of the
        // fields from this object.
        var newMessage = Activator.CreateInstance(type)!;
        var fields =
            from property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            where property.IsDefined(typeof(ProtoMemberAttribute))
            select new MessageField(property, FormatOfValue(property.PropertyType), newMessage);
        // Two fields, or two subclasses, with the same number throw here.
        return new MessageFormat(
            fields.OrderBy(field => field.Number).ToDictionary(field => field.Number),
            _subclassesByBase[type].ToDictionary(TagOf)
        );
    }

    private static int TagOf(Type subclass) =>
        subclass.GetCustomAttribute<ProtoClassAttribute>()?.Tag
        ?? throw new ArgumentException($"{subclass} has no field number.");

    private ValueFormat FormatOfValue(Type type)
    {
        type = MessageField.ElementTypeOf(type) ?? Nullable.GetUnderlyingType(type) ?? type;
        if (ValueFormat.Scalars.TryGetValue(type, out var scalar))
            return scalar;
        return type.IsEnum ? ValueFormat.OfEnum(type)
            : type.IsSubclassOf(typeof(ProtoData)) ? OfRecord(type)
            : OfMessage(type);
    }

    /// <summary>
    /// The format of the type is looked up only when a value is read or written, so a class may
    /// contain itself.
    /// </summary>
    private ValueFormat OfMessage(Type type) =>
        new(WireType.String, reader => ReadSubItem(reader, type), (writer, value) => WriteSubItem(writer, value, type));

    // A record always lies in an envelope that tells its class, even where only one class can stand.
    private ValueFormat OfRecord(Type type)
    {
        var envelope = OfMessage(typeof(ProtoData));
        return envelope with
        {
            Read = reader =>
                envelope.Read(reader) is var record && type.IsInstanceOfType(record)
                    ? record
                    : throw new ProtoFormatException($"A {record.GetType().Name} stands in place of a {type.Name}"),
        };
    }
}
