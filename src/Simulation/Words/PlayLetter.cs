using Newtonsoft.Json;

namespace Lexaloo.Simulation.Words;

/// <summary>One letter of an <see cref="AlphabetDocument"/>, with its tiles in a full bag of each kind of game.</summary>
public sealed class PlayLetter
{
    [JsonProperty("text")]
    public string Text { get; set; } = "";

    [JsonProperty("lowercase")]
    public string Lowercase { get; set; } = "";

    [JsonProperty("index")]
    public int Index { get; set; }

    [JsonProperty("points")]
    public int Points { get; set; }

    [JsonProperty("count_classic")]
    public int CountClassic { get; set; }

    [JsonProperty("count_fast")]
    public int CountFast { get; set; }

    [JsonProperty("count_vadev_ideve")]
    public int CountVadevIdeve { get; set; }

    [JsonProperty("count_legendary_ladder")]
    public int CountLegendaryLadder { get; set; }
}
