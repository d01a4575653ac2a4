using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A game as the back end tells it.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GameDataResponse : GameDataFields
{
    public StringEnum<LocaleCode> GameLang { get; set; }

    /// <summary>Where there is no language.</summary>
    public string? Locale { get; set; }

    public float GameVersion { get; set; }
    public bool? UsedDesperateBuy { get; set; }
}
