namespace Lexaloo.Game;

public sealed class EconomyManagerModel
{
    public int CoinBalance { get; set; }

    /// <summary>When the player's things were last counted for statistics.</summary>
    public DateTime LastQTrackCallDate { get; set; }

    public Dictionary<string, PackageModel> PackageMap { get; } = [];

    public Dictionary<string, CoinProductModel> ProductMap { get; } = [];

    public Dictionary<string, InventoryItemModel> InventoryItemMap { get; } = [];

    public Dictionary<long, ClaimableItemModel> ClaimableItemMap { get; } = [];

    public List<PendingInventoryUse> PendingInventoryUseRequests { get; } = [];

    /// <summary>Of the inventory that is known.</summary>
    public long InventoryVersion { get; set; }
}
