using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a puzzle went, without its letters.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class DailyPuzzleConversationMeta
{
    public long Stars { get; set; }
    public long MaxStars { get; set; }
    public long Streak { get; set; }
    public bool IsWin { get; set; }

    /// <summary>A text for each row: "2" where the letter is right, "1" where it belongs elsewhere, else "0".</summary>
    public List<string>? Rows { get; set; }
}
