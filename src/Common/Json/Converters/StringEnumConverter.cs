using System.Globalization;
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Writes the text that an entry came from. What names no member is kept as text, and is never an error.</summary>
public sealed class StringEnumConverter<T> : OptionalValueConverter<StringEnum<T>>
    where T : struct, Enum
{
    protected override void Write(JsonWriter writer, StringEnum<T> value) => writer.WriteValue(value.BackingValue);

    protected override StringEnum<T>? Read(JsonReader reader, JsonSerializer serializer) =>
        reader.Value is string text
            ? new StringEnum<T>(text.StringEnumOrDefault<T>(), text)
            : new StringEnum<T>(default, Convert.ToString(reader.Value, CultureInfo.InvariantCulture));
}
