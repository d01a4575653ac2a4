using System.Globalization;
using System.Reflection;

namespace Brisko.ProtoDB;

/// <summary>
/// One value inside a record. Its path holds the numbers under which the database's file has it, and the places in lists:
/// "110~1~3" is the fourth of the tabs in a choice of tabs.
/// </summary>
public sealed class RecordValue
{
    private readonly Func<object?> _get;
    private readonly Action<object?> _set;
    private readonly Type _type;

    private RecordValue(Type type, Func<object?> get, Action<object?> set) => (_type, _get, _set) = (type, get, set);

    public object? Value
    {
        get => _get();
        set => _set(value);
    }

    /// <exception cref="FormatException">The record has no such value.</exception>
    public static RecordValue Find(ProtoData record, string path)
    {
        var numbers = new Queue<int>(
            path.Split('~').Select(static number => int.Parse(number, CultureInfo.InvariantCulture))
        );
        object message = record;
        var type = typeof(ProtoData);
        while (numbers.TryDequeue(out var number))
        {
            if (FindSubclass(record, type, number) is { } subclass)
            {
                type = subclass;
                continue;
            }
            if (FindField(type, number) is not { } field)
                break;
            var value = Of(field, message);
            if (MessageField.ElementTypeOf(field.PropertyType) is { } elementType && numbers.TryDequeue(out var place))
                value = Of((Array?)value.Value, elementType, place);
            if (numbers.Count == 0)
                return value;
            message = value.Value ?? throw new FormatException($"{record} has nothing at {path}.");
            type = message.GetType();
        }
        throw new FormatException($"{record} has no value {path}.");
    }

    /// <summary>Takes a value that is written as a text.</summary>
    /// <inheritdoc cref="Read(string)"/>
    public void Write(string text) => Value = Read(text);

    /// <returns>What <see cref="Write"/> would store.</returns>
    /// <exception cref="FormatException">The text is no such value.</exception>
    /// <exception cref="OverflowException">The value is beyond what the field can hold.</exception>
    /// <exception cref="ArgumentException">No member of the field's enumeration is called so.</exception>
    public object Read(string text) => Read(_type, text);

    private static RecordValue Of(PropertyInfo field, object message) =>
        new(field.PropertyType, () => field.GetValue(message), value => field.SetValue(message, value));

    private static RecordValue Of(Array? list, Type type, int place) =>
        list is not null && place >= 0 && place < list.Length
            ? new(type, () => list.GetValue(place), value => list.SetValue(value, place))
            : throw new FormatException($"The list has no place {place}.");

    // A subclass may be named without the classes between.
    private static Type? FindSubclass(ProtoData record, Type type, int number)
    {
        for (var one = record.GetType(); one != type && one!.IsSubclassOf(type); one = one.BaseType)
        {
            if (one.GetCustomAttribute<ProtoClassAttribute>()?.Tag == number)
                return one;
        }
        return null;
    }

    private static PropertyInfo? FindField(Type type, int number) =>
        Array.Find(type.GetProperties(), field => field.GetCustomAttribute<ProtoMemberAttribute>()?.Tag == number);

    private static object Read(Type type, string text)
    {
        // A member that may be missing is written as a number, also one that only a later version knows.
        if (Nullable.GetUnderlyingType(type) is { } optional)
            return Enum.ToObject(optional, int.Parse(text, CultureInfo.InvariantCulture));
        if (type.IsEnum)
        {
            var member = Enum.Parse(type, text);
            return Enum.IsDefined(type, member)
                ? member
                : throw new OverflowException($"There is no {type.Name} {text}.");
        }
        return
            type == typeof(string)
            || type == typeof(bool)
            || type == typeof(int)
            || type == typeof(long)
            || type == typeof(float)
            ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
            : throw new FormatException($"A {type.Name} can't be written as a text.");
    }
}
