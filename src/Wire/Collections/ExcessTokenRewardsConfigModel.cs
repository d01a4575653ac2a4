using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What left-over tokens are worth. Only those kinds are offered that have a list.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ExcessTokenRewardsConfigModel
{
    public List<ExcessTokenRewardsConfigItem>? Coins { get; set; }

    public List<ExcessTokenRewardsConfigItem>? Paint { get; set; }

    public List<ExcessTokenRewardsConfigItem>? Hindsight { get; set; }

    public List<ExcessTokenRewardsConfigItem>? Wordfinder { get; set; }

    public List<ExcessTokenRewardsConfigItem>? ListOf(CollectionExcessTokensRewardType type) =>
        type switch
        {
            CollectionExcessTokensRewardType.Coins => Coins,
            CollectionExcessTokensRewardType.Hindsight => Hindsight,
            CollectionExcessTokensRewardType.Paint => Paint,
            CollectionExcessTokensRewardType.Wordfinder => Wordfinder,
            _ => null,
        };

    /// <returns>The lowest step that holds all tokens, else the highest; none without any.</returns>
    public static ExcessTokenRewardsConfigItem? SelectRewardThreshold(
        IEnumerable<ExcessTokenRewardsConfigItem> rewards,
        int tokens
    )
    {
        var steps = rewards.OrderBy(static step => step.ExcessTokensUpperThreshold).ToList();
        return steps.Find(step => step.ExcessTokensUpperThreshold >= tokens) ?? steps.LastOrDefault();
    }
}
