/*
 * Holds what is known of one product, filled in place by two Update overloads, one for each kind
 * of back-end message. Only the ProtoCoinProductItem one touches ClientConfigs, and only the
 * PackageProductResponse one touches Badges and RollPreview, so a product told by both keeps what
 * each brought. Picture and name have fallbacks: ClientDefinition is made from the image address,
 * and the localized name comes from the product's id.
 */
using Lexaloo.App;
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>Something that can be owned.</summary>
public sealed class CoinProductModel : BaseViewableCustomizationModel
{
    public string ProductIdentifier { get; set; } = "";

    public StringEnum<CoinProductType> ProductType { get; set; }

    public string? ProductName { get; set; }

    public CoinProductClientConfig? ClientConfigs { get; set; }

    public IReadOnlyList<Badge>? Badges { get; set; }

    /// <summary>What may be in it.</summary>
    public IReadOnlyList<PreviewItem>? RollPreview { get; set; }

    /// <summary>Of the download that has its pictures.</summary>
    public int AssetBundleVersion { get; set; } = 1;

    /// <summary>How it looks; none for what isn't shown, or has its pictures elsewhere.</summary>
    [JsonIgnore]
    public ProtoCoinProductDefinition? ClientDefinition
    {
        // Until a definition is set, each read builds a new instance from the image address, so a
        // later change of ClientConfigs shows at once.
        get => field ?? ToldDefinition;
        internal set;
    }

    [JsonIgnore]
    public bool IsCosmetic =>
        ProductType.Value
            is CoinProductType.Tileset
                or CoinProductType.Sticker
                or CoinProductType.ProfileFrame
                or CoinProductType.Badge;

    public string RawImageSource => ClientConfigs?.ImageUrl ?? "";

    /// <summary>Of a product that only the back end knows.</summary>
    private ProtoCoinProductDefinition? ToldDefinition =>
        RawImageSource == "" ? null : new() { Id = ProductIdentifier, IconAddress = RawImageSource };

    /// <summary>The feature through which it is earned or sold.</summary>
    public string? FeatureSource => ClientConfigs?.FeatureSource;

    public void Update(ProtoCoinProductItem told)
    {
        ProductIdentifier = told.ProductIdentifier;
        ProductName = told.ProductName;
        // A type that the enum doesn't know leaves the earlier ProductType standing.
        if (StringEnumExtensions.TryParseStringEnum<CoinProductType>(told.ProductType, out var type))
            ProductType = new(type);
        UpdateVersion(told.AssetBundleVersion);
        // A message without configs keeps the ones known before.
        if (told.ClientConfigs is { } shown)
            ClientConfigs = ToConfig(shown);
    }

    /// <summary>
    /// Names with an empty key or text are dropped, so that a lookup goes on to English instead of
    /// returning an empty translation.
    /// </summary>
    internal static CoinProductClientConfig ToConfig(ProtoCoinProductConfigData shown) =>
        new()
        {
            ImageUrl = shown.ImageUrl,
            NameLocalizations = shown
                .NameLocalizations.Where(static name => name is { Key: not "", Value: not "" })
                .ToDictionary(),
            Legacy = shown.Legacy,
            FeatureSource = shown.FeatureSource,
            MinDeluxeTileClientVersion = shown.MinDeluxeTileClientVersion,
        };

    /// <summary>
    /// Overwrites the name, badges and preview even with null, but leaves ClientConfigs alone.
    /// </summary>
    public void Update(PackageProductResponse line)
    {
        ProductIdentifier = line.ProductIdentifier ?? "";
        ProductType = line.ProductType;
        ProductName = line.ProductName;
        Badges = line.Badges;
        RollPreview = line.RollPreview;
        UpdateVersion(line.AssetBundleVersion);
    }

    /// <summary>The text of the product's id, if the back end has sent no names.</summary>
    public string GetLocalizedProductName(object? replacement = null)
    {
        // Once there are names, the text of the id is out of play: if only French was sent, a
        // German player gets an empty string.
        if (ClientConfigs?.NameLocalizations is { Count: > 0 } names)
            return names.GetValueOrDefault(LocUtils.GetCurrentLocaleCode().GetEnumStringValue())
                ?? names.GetValueOrDefault(LocaleCode.EN.GetEnumStringValue())
                ?? "";
        return ProductIdentifier == "" ? "" : LocMain.Text(ProductIdentifier, replacement);
    }

    /// <summary>
    /// Null, 0 and negative versions all become 1, while 7 stays 7.
    /// </summary>
    private void UpdateVersion(int? version) => AssetBundleVersion = version is > 0 and var known ? known : 1;
}
