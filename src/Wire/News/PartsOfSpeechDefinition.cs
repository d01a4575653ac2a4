using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A page's own meanings of a word, beside those of the dictionary.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class PartsOfSpeechDefinition
{
    public List<string>? Definitions { get; set; }

    /// <summary>As the dictionary calls it.</summary>
    public string? PartOfSpeech { get; set; }

    /// <summary>They stand before the dictionary's.</summary>
    public bool? MakeFirst { get; set; }

    /// <summary>How many of the dictionary's stay: the first, or the last for a number below 0.</summary>
    public int? PruneDefs { get; set; }
}
