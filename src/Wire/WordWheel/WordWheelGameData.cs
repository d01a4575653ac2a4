using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The puzzles of a word wheel event, with what the player has done in them.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class WordWheelGameData
{
    public List<WordWheelPuzzleData> Puzzles { get; set; } = [];

    /// <summary>What the player has seen of it.</summary>
    public WordWheelFlags Flags { get; set; }
}
