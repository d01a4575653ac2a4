using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a fetch of games tells of the player.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GameFetchCurrentUserResponse
{
    /// <summary>Who has blocked the player since he has come, too.</summary>
    public List<HqxId>? BlockedByUsers { get; set; }
    public int? Coins { get; set; }

    [JsonProperty("fb_uid")]
    public long FacebookUserId { get; set; }
    public long? HighestWordGameVersion { get; set; }
    public HqxId Id { get; set; }
    public Dictionary<string, InventoryItemResponse>? InventoryItems { get; set; }

    /// <summary>Rises with every change of the player's inventory; an answer with a lower one is out of date.</summary>
    public long? InventoryVersion { get; set; }

    public bool LeaderboardShowUser { get; set; }
    public string? Name { get; set; }

    /// <summary>Games that can't go on, as one of the two has blocked the other. The other lists don't name them.</summary>
    public List<long>? RestingServerGameIds { get; set; }
    public List<long>? ServerGameIds { get; set; }

    /// <summary>Since when nobody gets what the player writes; 0 for who may write.</summary>
    public long? Suspicious { get; set; }
    public List<long>? TheirTurnServerGameIds { get; set; }
    public List<long>? YourTurnServerGameIds { get; set; }
    public long BriskoAccountId { get; set; }
    public List<ClaimableInventoryItemResponse>? ClaimableItems { get; set; }
    public bool ShouldShowCoinCap { get; set; }
}
