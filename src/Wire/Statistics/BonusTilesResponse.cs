using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class BonusTilesResponse
{
    public float DlPlayed { get; set; }
    public float TlPlayed { get; set; }
    public float DwPlayed { get; set; }
    public float TwPlayed { get; set; }
}
