using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How helpers work in the puzzle.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzlePowerUpsData
{
    public ForesightData? Foresight { get; set; }

    /// <summary>It names letters that aren't in the word.</summary>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed record ForesightData(int NumberOfLetters, int MaxNumberOfUses);
}
