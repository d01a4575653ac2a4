/*
 * Reads and writes the texts of a message, whose form in JSON tells their kind: a bare string, an
 * object with a default text, one with the key of a text, or a map by language.
 */
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>A text is written as it is, a key and a text for each language as objects.</summary>
public sealed class InboxStringConverter : JsonConverter<ILocalizedData>
{
    public override ILocalizedData? ReadJson(
        JsonReader reader,
        Type objectType,
        ILocalizedData? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        var plain = JsonSerializer.CreateDefault();
        // The map by language comes last, since no property marks it: {"en":"Hi"} ends there,
        // while {}, null and a number give null.
        return JToken.Load(reader) switch
        {
            JValue { Value: string text } => new LocDefaultTextData(text),
            JObject data when data.ContainsKey("defaultText") => data.ToObject<LocDefaultTextData>(plain),
            JObject data when data.ContainsKey(LocFormat.LocStringKeyPropertyName) => data.ToObject<LocFormatData>(
                plain
            ),
            JObject { Count: > 0 } data => data.ToObject<LocaleMapData>(plain),
            _ => null,
        };
    }

    public override void WriteJson(JsonWriter writer, ILocalizedData? value, JsonSerializer serializer)
    {
        // A bare string reads back as the same type. Without a text, the object form keeps the
        // type.
        if (value is LocDefaultTextData { DefaultText: { } text })
            writer.WriteValue(text);
        else
            JsonSerializer.CreateDefault().Serialize(writer, value);
    }
}
