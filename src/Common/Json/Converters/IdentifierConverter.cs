using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Writes identifiers as numbers, and reads them from numbers or decimal texts; 0 is the default one.</summary>
/// <param name="names">What errors call several of them.</param>
public abstract class IdentifierConverter<T>(
    string names,
    Func<long, T> fromNumber,
    Func<string, T> fromText,
    Func<T, long> toNumber
) : OptionalValueConverter<T>
    where T : struct
{
    protected sealed override void Write(JsonWriter writer, T value) => writer.WriteValue(toNumber(value));

    protected sealed override T? Read(JsonReader reader, JsonSerializer serializer) =>
        reader.Value switch
        {
            0L or 0d or "" => default(T),
            long number => fromNumber(number),
            double number => fromNumber((long)number),
            string text => fromText(text),
            _ => ReadOther(reader),
        };

    protected virtual T ReadOther(JsonReader reader) =>
        throw new FormatException(
            $"Value {reader.Value} of Type {reader.Value?.GetType()} is not supported for parsing {names}."
        );
}
