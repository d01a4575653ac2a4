using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>A board travels as a text that holds its JSON; the object itself is understood too.</summary>
public sealed class BoardLayoutConverter : JsonConverter<BoardLayout?>
{
    public override void WriteJson(JsonWriter writer, BoardLayout? value, JsonSerializer serializer) =>
        writer.WriteValue(JsonConvert.SerializeObject(value));

    public override BoardLayout? ReadJson(
        JsonReader reader,
        Type objectType,
        BoardLayout? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    ) =>
        reader.Value is string text
            ? JsonConvert.DeserializeObject<BoardLayout>(text)
            : serializer.Deserialize<BoardLayout>(reader);
}
