using System.Globalization;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Writes flags as the texts "1" and "0", and reads them however the back end may say them.</summary>
public sealed class StringBooleanJsonConverter : OptionalValueConverter<bool>
{
    protected override void Write(JsonWriter writer, bool value) => writer.WriteValue(value ? "1" : "0");

    protected override bool? Read(JsonReader reader, JsonSerializer serializer) =>
        Convert.ToString(reader.Value, CultureInfo.InvariantCulture)?.ToLowerInvariant().Trim() switch
        {
            "1" or "true" or "y" or "yes" => true,
            "0" or "false" or "n" or "no" => false,
            _ => serializer.Deserialize<bool?>(reader),
        };
}
