/*
 * Keeps a map of texts for each of six languages and looks them up through Find.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Has other texts for some languages. Each map goes from a field's name to its text.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public class CommsCenterLocalizable
{
    public Dictionary<string, string>? En { get; set; }
    public Dictionary<string, string>? De { get; set; }
    public Dictionary<string, string>? It { get; set; }
    public Dictionary<string, string>? Fr { get; set; }
    public Dictionary<string, string>? Pt { get; set; }
    public Dictionary<string, string>? Es { get; set; }

    /// <param name="language">As in "en".</param>
    public string? Find(string language, string field)
    {
        // The match is exact, so "EN" or "en-US" finds no map.
        var texts = language switch
        {
            "en" => En,
            "de" => De,
            "it" => It,
            "fr" => Fr,
            "pt" => Pt,
            "es" => Es,
            _ => null,
        };
        // An unknown language, a missing map, a missing field and an empty text all give null, so
        // a caller has one case to handle. With De holding "title" as "", Find("de", "title")
        // gives null.
        return texts?.GetValueOrDefault(field) is { Length: > 0 } text ? text : null;
    }
}
