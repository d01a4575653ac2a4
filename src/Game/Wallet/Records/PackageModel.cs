using Brisko.ObservableFramework;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>Products that are sold or given as a whole.</summary>
public class PackageModel
{
    private readonly Observable<string?> _localizedCost = new(null);

    public string PackageIdentifier { get; set; } = "";

    /// <summary>0 for what isn't sold for coins.</summary>
    public int CoinCost { get; set; }

    public bool IsNew { get; set; }

    public string? StoreTab { get; set; }

    public string? StoreSubTab { get; set; }

    public int StorePriority { get; set; }

    /// <summary>The address of its picture.</summary>
    public string? ThumbnailImage { get; set; }

    public bool Purchased { get; set; }

    /// <summary>What the device's store calls it.</summary>
    public string? MtxIdentifier { get; set; }

    public string? UsdCost { get; set; }

    public bool IsSubscription { get; set; }

    public long UpdatedAt { get; set; }

    public IReadOnlyList<PackageProductInstanceModel> PackageProducts { get; set; } = [];

    public StickerSetConfig? ClientConfigs { get; set; }

    /// <summary>Whether the player has seen it in the store.</summary>
    public bool IsSeen { get; set; }

    /// <summary>The price as the device's store writes it.</summary>
    public string? LocalizedCost
    {
        get => _localizedCost.Value;
        set => _localizedCost.Value = value;
    }

    [JsonIgnore]
    public Task WhenLocalizedCost => _localizedCost.WhenValueIsNotNullAsync();

    [JsonIgnore]
    public string? Cost { get; private set; }

    [JsonIgnore]
    public string? Currency { get; private set; }

    /// <summary>Whether it costs money.</summary>
    [JsonIgnore]
    public bool IsIap => !string.IsNullOrWhiteSpace(MtxIdentifier);

    [JsonIgnore]
    public CoinProductModel? FirstProduct => PackageProducts.Count > 0 ? PackageProducts[0].Product : null;

    [JsonIgnore]
    public PackageType PackageType => ClientConfigs?.Type?.Value ?? PackageType.None;

    [JsonIgnore]
    public IEnumerable<Badge> AllBadges => PackageProducts.SelectMany(static line => line.Product.Badges ?? []);

    /// <summary>What the back end is told of it, so that both mean the same.</summary>
    [JsonIgnore]
    public IReadOnlyList<PackageProductMetaData> PackageProductsMetaData =>
        [.. PackageProducts.Select(static line => new PackageProductMetaData(line.ProductIdentifier, line.Quantity))];

    /// <summary>None when the back end has sent no name.</summary>
    public string GetLocalizedPackageName() =>
        ClientConfigs?.NameLocalizations?.GetValueOrDefault(LocUtils.GetCurrentLanguageCode())
        ?? ClientConfigs?.NameLocalizations?.GetValueOrDefault(LocaleCode.EN.GetLanguageName())
        ?? "";

    public void SetPurchaseInfo(string localizedCost, string cost, string currency) =>
        (LocalizedCost, Cost, Currency) = (localizedCost, cost, currency);

    /// <summary>Takes over everything but the lines, whose products are the wallet's.</summary>
    public void Update(PackageResponse told)
    {
        PackageIdentifier = told.PackageIdentifier ?? "";
        CoinCost = told.CoinCost ?? 0;
        IsNew = told.IsNew;
        StorePriority = told.StorePriority;
        StoreSubTab = told.StoreSubTab;
        StoreTab = told.StoreTab;
        ThumbnailImage = told.ThumbnailImage;
        Purchased = told.Purchased;
        MtxIdentifier = told.MtxIdentifier;
        UsdCost = told.UsdCost;
        IsSubscription = told.IsSubscription;
        ClientConfigs = told.ClientConfigs;
        UpdatedAt = told.UpdatedAt;
    }
}
