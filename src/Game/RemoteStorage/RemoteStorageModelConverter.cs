/*
 * Writes the model as one object with a property for each section, and reads such an object back
 * into the sections of an existing model, or of a new one when there is none.
 */
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>Reads sections into those that are there. What the text doesn't have stays as it is.</summary>
public sealed class RemoteStorageModelConverter : JsonConverter<RemoteStorageModel>
{
    public override void WriteJson(JsonWriter writer, RemoteStorageModel? model, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        foreach (var (name, section) in model!.Sections)
        {
            writer.WritePropertyName(name);
            serializer.Serialize(writer, section);
        }
        writer.WriteEndObject();
    }

    public override RemoteStorageModel ReadJson(
        JsonReader reader,
        Type objectType,
        RemoteStorageModel? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        var model = existingValue ?? new RemoteStorageModel();
        // Null or any other value that isn't an object is passed over, and the model comes back
        // unchanged.
        if (reader.TokenType != JsonToken.StartObject)
        {
            reader.Skip();
            return model;
        }
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            var section = model.Sections.GetValueOrDefault((string)reader.Value!);
            reader.Read();
            // Either branch ends on the value's last token, so the next Read finds a name or the
            // closing brace. A null under "Domain.Referral" is skipped and leaves that section
            // alone.
            if (section is not null && reader.TokenType == JsonToken.StartObject)
                serializer.Populate(reader, section);
            else
                reader.Skip();
        }
        return model;
    }
}
