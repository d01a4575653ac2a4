using Newtonsoft.Json;

namespace Lexaloo.Common.Localisation;

/// <summary>Finished texts for each language, as a challenge of the back end carries them.</summary>
public abstract class TitleData
{
    [JsonProperty("en")]
    public TitleTexts? En { get; set; }

    [JsonProperty("de")]
    public TitleTexts? De { get; set; }

    [JsonProperty("es")]
    public TitleTexts? Es { get; set; }

    [JsonProperty("fr")]
    public TitleTexts? Fr { get; set; }

    [JsonProperty("it")]
    public TitleTexts? It { get; set; }

    [JsonProperty("pt")]
    public TitleTexts? Pt { get; set; }

    /// <returns>The texts for a player of that language; none if they are missing.</returns>
    public TitleTexts? GetTexts(LocaleCode locale) =>
        locale switch
        {
            LocaleCode.Invalid => null,
            LocaleCode.DE => De,
            LocaleCode.ES => Es,
            LocaleCode.FR => Fr,
            LocaleCode.IT => It,
            LocaleCode.PT => Pt,
            _ => En,
        };
}
