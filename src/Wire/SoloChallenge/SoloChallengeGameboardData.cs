using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class SoloChallengeGameboardData
{
    public int Id { get; set; }
    public int[][]? Layout { get; set; }
    public List<JObject>? TileBag { get; set; }
}
