using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Reads a number as it is and a date as seconds of Unix time.</summary>
public sealed class UnixTimestampConverter : OptionalValueConverter<long>
{
    protected override void Write(JsonWriter writer, long value) => writer.WriteValue(value);

    protected override long? Read(JsonReader reader, JsonSerializer serializer)
    {
        switch (reader.Value)
        {
            case long number:
                return number;
            case double number:
                return (long)number;
            case DateTime date:
                return TimeUtil.DateTimeToTimestamp(date);
            case "":
                return null;
            case string text:
                if (TimeUtils.TryParseTimestamp(text, out var timestamp))
                    return timestamp;
                Log<UnixTimestampConverter>.Error(
                    "String value {0} at path {1} is in unsupported DateTime format!",
                    text,
                    reader.Path
                );
                return null;
            default:
                Log<UnixTimestampConverter>.Error(
                    "Value {0} of Type {1} at path {2} is not supported for parsing timestamp.",
                    reader.Value,
                    reader.Value?.GetType(),
                    reader.Path
                );
                return null;
        }
    }
}
