/*
 * Carries one runner of DoziRodoLeaderboardData.Rankings; the place in that list, not a field
 * here, gives the rank.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DoziRodoLeaderboardRankingData
{
    public HqxId Id { get; set; }

    /// <summary>The steps.</summary>
    public int Score { get; set; }
}
