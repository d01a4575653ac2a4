using Newtonsoft.Json;

namespace Lexaloo.Simulation.Words;

/// <summary>A language's alphabet as its content file holds it.</summary>
public sealed class AlphabetDocument
{
    [JsonProperty("languageName")]
    public string LanguageName { get; set; } = "";

    [JsonProperty("languageCode")]
    public string LanguageCode { get; set; } = "";

    [JsonProperty("regionCode")]
    public string RegionCode { get; set; } = "";

    [JsonProperty("alphabetVersion")]
    public int AlphabetVersion { get; set; }

    /// <summary>The alphabetical list follows the letter indexes, not the order in the file.</summary>
    [JsonProperty("sortByIndex")]
    public bool SortByIndex { get; set; }

    [JsonProperty("metadata")]
    public AlphabetMetadata Metadata { get; set; } = new();

    /// <summary>The blank first, then the letters in the order in which the bag is filled.</summary>
    [JsonProperty("playLetters")]
    public PlayLetter[] PlayLetters { get; set; } = [];
}
