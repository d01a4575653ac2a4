using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

/// <summary>A text given by its key, with what takes the places of its placeholders.</summary>
public class LocFormat
{
    public const string LocStringKeyPropertyName = "locStringKey";

    [JsonProperty(LocStringKeyPropertyName)]
    public string? LocStringKey { get; set; }

    [JsonProperty("args")]
    public List<object?>? Args { get; set; }

    /// <summary>The package of the key.</summary>
    [JsonProperty("locStringBundle")]
    public string? LocStringBundle { get; set; }
}
