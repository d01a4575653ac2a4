using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class WordWheelBoard
{
    public WordWheelDifficulty Difficulty { get; set; }

    public int Width { get; set; }

    public int Height { get; set; }

    /// <summary>Each a word, its column, its line, and 1 for one across.</summary>
    public List<JArray> WordObjs { get; set; } = [];
}
