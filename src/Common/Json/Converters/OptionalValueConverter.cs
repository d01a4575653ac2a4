using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Converts a value type, for plain and for optional members. A null gives an optional member no value.</summary>
public abstract class OptionalValueConverter<T> : JsonConverter<T?>
    where T : struct
{
    public sealed override void WriteJson(JsonWriter writer, T? value, JsonSerializer serializer)
    {
        if (value is { } present)
            Write(writer, present);
        else
            writer.WriteNull();
    }

    public sealed override T? ReadJson(
        JsonReader reader,
        Type objectType,
        T? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        if (reader.TokenType == JsonToken.Null)
            return Nullable.GetUnderlyingType(objectType) is null
                ? ReadNull(reader, existingValue.GetValueOrDefault())
                : null;
        var value = Read(reader, serializer);
        // The library expects to stand at the end of what was read.
        reader.Skip();
        return value;
    }

    protected abstract void Write(JsonWriter writer, T value);

    /// <summary>Reads any token but a null.</summary>
    protected abstract T? Read(JsonReader reader, JsonSerializer serializer);

    /// <summary>What a null gives a member that must have a value.</summary>
    protected virtual T ReadNull(JsonReader reader, T existingValue) => default;
}
