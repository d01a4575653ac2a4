/*
 * Carries one text in two forms, read from JSON; a form that is missing stays null.
 */
using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

public sealed class PluralizableStringConfig
{
    [JsonProperty("plural")]
    public string? Plural { get; set; }

    [JsonProperty("singular")]
    public string? Singular { get; set; }
}
