using Lexaloo.Common.Customisation;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>How far the player has come with a tile style.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CustomTileUserDataModel : BaseViewableCustomizationModel
{
    public string TilesetId { get; set; } = "";

    public int CollectionProgress { get; set; }

    public int CollectionTarget { get; set; }

    /// <summary>In seconds of Unix time; 0 or none while pieces are missing.</summary>
    public long? CompletedAt { get; set; }

    [JsonIgnore]
    public bool Completed => CompletedAt > 0;

    [JsonIgnore]
    public int DoobersToGo => CollectionTarget - CollectionProgress;

    internal void Update(CustomFetchUserTilesetResponse told) =>
        (CollectionProgress, CollectionTarget, CompletedAt) = (
            told.CollectionProgress,
            told.CollectionTarget,
            told.CompletedAt
        );
}
