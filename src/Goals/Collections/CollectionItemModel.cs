using Newtonsoft.Json;

namespace Lexaloo.Goals;

/// <summary>Something in a collection, or its final piece.</summary>
public sealed class CollectionItemModel
{
    public string CollectionsId { get; init; } = "";

    public string ProductIdentifier { get; init; } = "";

    public CoinProductType ProductType { get; init; }

    public bool Unlocked { get; set; }

    /// <summary>None for the final piece.</summary>
    public CollectionCoinCostModel? CostModel { get; init; }

    /// <summary>In seconds of Unix time; 0 for what isn't the player's.</summary>
    public long OwnedSince { get; set; }

    /// <summary>In tokens.</summary>
    [JsonIgnore]
    public int Cost => CostModel?.Cost ?? 0;
}
