/*
 * Turns the JSON array of a page's modules into objects whose class depends on each element's
 * moduleType, and writes them back as an array. ReadJson loads the whole array first, so that Read
 * can look at the type before it picks a class. The caller's serializer is handed on, so its
 * settings hold for the modules too.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Wire;

/// <summary>Reads each part of a page as its kind says.</summary>
public sealed class CommsModuleBaseJsonConverter : JsonConverter<CommsModuleBaseModel?[]>
{
    /// <summary>
    /// Anything but an array, JSON null included, leaves the value that was there before.
    /// </summary>
    public override CommsModuleBaseModel?[]? ReadJson(
        JsonReader reader,
        Type objectType,
        CommsModuleBaseModel?[]? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    ) =>
        JToken.ReadFrom(reader) is JArray modules
            ? [.. modules.Select(module => Read(module, serializer))]
            : existingValue;

    public override void WriteJson(JsonWriter writer, CommsModuleBaseModel?[]? value, JsonSerializer serializer) =>
        JArray.FromObject(value ?? [], serializer).WriteTo(writer);

    /// <summary>
    /// Names must match exactly, case included. No type or an empty one gives the base class; any
    /// other name, even "Invalid", gives null, which keeps its place in the array. A new kind
    /// therefore needs its own case here besides its enum member.
    /// </summary>
    private static CommsModuleBaseModel? Read(JToken module, JsonSerializer serializer) =>
        (string?)module["moduleType"] switch
        {
            null or "" => module.ToObject<CommsModuleBaseModel>(serializer),
            nameof(CommsModuleType.CommsTextModule) => module.ToObject<CommsTextModuleDataModel>(serializer),
            nameof(CommsModuleType.CommsSpacerModule) => module.ToObject<CommsSpacerModuleDataModel>(serializer),
            nameof(CommsModuleType.CommsButtonModule) => module.ToObject<CommsButtonModuleDataModel>(serializer),
            nameof(CommsModuleType.CommsDefinitionModule) => module.ToObject<CommsDefinitionModuleDataModel>(
                serializer
            ),
            nameof(CommsModuleType.CommsImageModule) => module.ToObject<CommsImageModuleDataModel>(serializer),
            nameof(CommsModuleType.CommsVideoModule) => module.ToObject<CommsVideoModuleDataModel>(serializer),
            _ => null,
        };
}
