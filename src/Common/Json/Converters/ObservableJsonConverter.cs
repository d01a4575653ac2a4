using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Stores an observable as its value, and reads that into the same observable, whose listeners stay.</summary>
public sealed class ObservableJsonConverter<T> : JsonConverter<Observable<T>>
{
    private static readonly Type ValueType = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);

    public override void WriteJson(JsonWriter writer, Observable<T>? observable, JsonSerializer serializer) =>
        serializer.Serialize(writer, observable is null ? null : observable.Value, typeof(T));

    public override Observable<T> ReadJson(
        JsonReader reader,
        Type objectType,
        Observable<T>? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        var observable = existingValue ?? new Observable<T>();
        if (reader.TokenType == JsonToken.StartObject && ValueType.IsClass && ValueType != typeof(string))
        {
            // Records are filled in place, new ones before anybody sees them.
            var record = observable.Value ?? Activator.CreateInstance<T>();
            serializer.Populate(reader, record!);
            observable.Value = record;
        }
        else if (TryRead(reader, serializer, out var value))
        {
            observable.Value = value;
        }
        return observable;
    }

    private static bool TryRead(JsonReader reader, JsonSerializer serializer, out T value)
    {
        value = default!;
        if (reader.TokenType == JsonToken.Null)
            return true;
        if (reader.Value is T present)
        {
            value = present;
            return true;
        }
        if (ValueType == typeof(int) || ValueType == typeof(float))
            return TryConvert(reader, out value);
        // A flag, a long number or a text is taken only from its own kind.
        if (ValueType == typeof(bool) || ValueType == typeof(long) || ValueType == typeof(string))
        {
            reader.Skip();
            return false;
        }
        if (serializer.Deserialize(reader, typeof(T)) is not T read)
            return false;
        value = read;
        return true;
    }

    private static bool TryConvert(JsonReader reader, out T value)
    {
        value = default!;
        try
        {
            value = (T)Convert.ChangeType(reader.Value, ValueType, CultureInfo.InvariantCulture)!;
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            Log<ObservableJsonConverter<T>>.Warn($"Error trying to serialize Observable<{typeof(T)}>: {e}");
            reader.Skip();
            return false;
        }
    }
}
