using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>A tile style: how somebody's tiles look.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class CustomTileModel
{
    public string TilesetId { get; set; } = "";

    public StringEnum<CustomTileRarity> Rarity { get; set; } = new(CustomTileRarity.Default);

    /// <summary>Pieces for any style of a group go to its favourite.</summary>
    public string? TileRollGroup { get; set; }

    /// <summary>How many pieces make it the player's.</summary>
    public int CollectionTarget { get; set; }

    /// <summary>Of the letters on the rack.</summary>
    public string? TextColor { get; set; }

    /// <summary>Dark, middle and light.</summary>
    public IReadOnlyList<string>? TileColors { get; set; }

    /// <summary>Which greys of the board's pieces take which colour.</summary>
    public IReadOnlyList<float>? TileColorIntervals { get; set; }

    /// <summary>The name of its pattern, if it has one.</summary>
    public string? MeldTexture { get; set; }

    /// <summary>By language.</summary>
    public Dictionary<string, string>? NameLocalizations { get; set; }

    /// <summary>Of its pieces.</summary>
    public Dictionary<string, string>? DooberNameLocalizations { get; set; }

    /// <summary>The feature that gives it; empty for those that are sold and won in pieces.</summary>
    public string? FeatureSource { get; set; }

    public int AssetBundleVersion { get; set; }

    public CoinProductClientConfig? ClientConfigs { get; set; }

    /// <summary>Stands for the way to all others.</summary>
    [JsonIgnore]
    public bool IsNavigationButton { get; init; }

    internal void Update(ProtoCustomTilesStaticDataResponse told)
    {
        Rarity = new(Enum.TryParse<CustomTileRarity>($"{told.Rarity}", true, out var rarity) ? rarity : default);
        TileRollGroup = told.TileRollGroup;
        CollectionTarget = told.CollectionTarget;
        TextColor = told.TextColor;
        TileColors = [.. told.TileColors];
        TileColorIntervals = [.. told.TileColorIntervals];
        MeldTexture = told.MeldTexture;
        NameLocalizations = told.NameLocalizations.ToDictionary();
        DooberNameLocalizations = told.DooberNameLocalizations.ToDictionary();
        FeatureSource = told.FeatureSource;
        AssetBundleVersion = told.AssetBundleVersion is > 0 and var version ? (int)version : 1;
        if (told.ClientConfigs is { } shown)
            ClientConfigs = CoinProductModel.ToConfig(shown);
    }
}
