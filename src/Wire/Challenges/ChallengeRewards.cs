/*
 * Collects what is given for a whole challenge or for a single goal; ChallengeResponse and
 * ChallengeProgress both use it, and each kind of reward may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengeRewards
{
    public List<ChallengePackage>? Packages { get; set; }
    public List<ChallengePackage>? Claimables { get; set; }
    public List<Badge>? Badges { get; set; }
    public int? PersonalPoints { get; set; }
    public Dictionary<string, int>? CollectionCoins { get; set; }
}
