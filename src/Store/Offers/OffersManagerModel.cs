namespace Lexaloo.Store;

public sealed class OffersManagerModel
{
    /// <summary>The version of each offer that the player has bought last, by its package.</summary>
    public Dictionary<string, int> PurchasedOfferVersions { get; } = [];

    /// <summary>The version of each offer that was in the store last, by its package.</summary>
    public Dictionary<string, int> ShownOfferVersions { get; } = [];

    /// <summary>The variant of the experiment that these offers belong to.</summary>
    public string SavedBucketId { get; set; } = "";
}
