/*
 * Answers UseInventoryItemParams with the product's store details, the quantity in the inventory
 * and, in GameData, the state of the game.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The product that was used, and how the game stands after that.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UseInventoryItemResponse
{
    public bool Active { get; set; }
    public string? AvailableEnd { get; set; }
    public string? AvailableStart { get; set; }
    public int? CoinCost { get; set; }
    public int CoinMsrp { get; set; }
    public string? Description { get; set; }
    /// <summary>
    /// The class sets no null handling, so a missing time is by default written as null and not
    /// left out.
    /// </summary>
    public string? ExpiresAt { get; set; }
    public bool ExpiresAtEndOfChallenge { get; set; }
    public string? ExpiresIn { get; set; }
    public bool Hidden { get; set; }
    public bool Hot { get; set; }
    public int InventoryQuantity { get; set; }
    public int? MaxConsumptions { get; set; }
    public bool MultiPlatform { get; set; }
    public bool OnePerUser { get; set; }
    public bool OneUse { get; set; }
    public string? ProductIdentifier { get; set; }
    public string? ProductName { get; set; }
    /// <summary>
    /// Plain text, where PurchaseCoinProductResponse has a StringEnum of CoinProductType.
    /// </summary>
    public string? ProductType { get; set; }
    public bool Sale { get; set; }
    public string? StoreImageUrl { get; set; }
    /// <summary>
    /// Text here but an integer in PackageResponse, so copying one to the other needs a conversion.
    /// </summary>
    public string? StorePriority { get; set; }
    public string? UpdatedAt { get; set; }
    /// <summary>
    /// Can be null, so check it first; a use outside of games has no game to describe.
    /// </summary>
    public UseInventoryItemGameDataResponse? GameData { get; set; }
}
