namespace Lexaloo.App;

/// <summary>The languages of the game: the folders of their texts, and their locales.</summary>
public static class Locales
{
    public const string Default = "en_US";

    public static readonly IReadOnlyDictionary<string, string> ByLanguage = new OrderedDictionary<string, string>
    {
        ["en"] = Default,
        ["fr"] = "fr_FR",
        ["it"] = "it_IT",
        ["de"] = "de_DE",
        ["es"] = "es_ES",
        ["pt"] = "pt_BR",
    };
}
