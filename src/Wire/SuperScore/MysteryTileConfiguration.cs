using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class MysteryTileConfiguration
{
    /// <summary>Where the first game shows mystery tiles.</summary>
    public List<FTUECoords>? FtueCoords { get; set; }
}
