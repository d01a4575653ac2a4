/*
 * Carries the settings of a page's module about one word. CommsModuleBaseJsonConverter makes it
 * when moduleType is "CommsDefinitionModule", and fields that are null are left out of the JSON.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a word means.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CommsDefinitionModuleDataModel : CommsModuleBaseModel
{
    /// <summary>Today's without one.</summary>
    public string? Word { get; set; }

    public string? Example { get; set; }
    public List<PartsOfSpeechDefinition>? AllDefinitions { get; set; }
    public string? PronunciationTextColor { get; set; }
    public string? DefinitionTextColor { get; set; }
    public string? ExampleTextColor { get; set; }

    /// <summary>In place of the dictionary's.</summary>
    [JsonProperty("audioURI")]
    public string? AudioUri { get; set; }

    /// <summary>
    /// Null means that the page said nothing about it, which a reader can tell from false.
    /// </summary>
    public bool? HideOrigin { get; set; }
    public bool? DiscardDictionaryDefinitions { get; set; }
}
