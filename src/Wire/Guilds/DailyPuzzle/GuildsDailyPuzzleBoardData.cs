using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The hidden word, and what letters and rows count.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsDailyPuzzleBoardData
{
    public int Letters { get; set; }
    public int Guesses { get; set; }

    /// <summary>In capital letters.</summary>
    public string? WinningWord { get; set; }

    /// <summary>Those of each row.</summary>
    public List<List<StringEnum<GuildsDailyPuzzleBonusTile>>>? BonusLetterTiles { get; set; }

    public List<StringEnum<GuildsDailyPuzzleBonusWordTile>>? BonusWordTiles { get; set; }

    /// <summary>The last rows that still bring the most stars, and one less.</summary>
    public List<int>? StarGuessThresholds { get; set; }
}
