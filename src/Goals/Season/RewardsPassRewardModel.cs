using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>A prize on a level of the season.</summary>
/// <param name="Level">As the back end counts them, from 0.</param>
/// <param name="IsVip">It is for whoever has the gold pass.</param>
public sealed record RewardsPassRewardModel(int Level, bool IsVip, PackageModel Package)
{
    public PackageProductInstanceModel? Line => Package.PackageProducts.FirstOrDefault();

    public string? FirstProductIdentifier => Line?.ProductIdentifier;

    public CoinProductType? Type => Line?.Product.ProductType.Value;

    /// <summary>It is the player's for good.</summary>
    public bool IsThing => IsThingType(Type);

    public AssetRef<object>? Icon => Line?.Product.ClientDefinition?.IconRef;

    public int Quantity => Line?.Quantity ?? 0;

    public string Name => Line?.Product.GetLocalizedProductName() ?? "";

    /// <summary>Says of things what they are, and of others how many there are.</summary>
    public string FullName => string.Join(", ", Package.PackageProducts.Select(FullNameOf));

    public static bool IsThingType(CoinProductType? type) =>
        type
            is CoinProductType.ProfileFrame
                or CoinProductType.Sticker
                or CoinProductType.Badge
                or CoinProductType.Tileset;

    private static string FullNameOf(PackageProductInstanceModel line)
    {
        var name = line.Product.GetLocalizedProductName();
        return line.Product.ProductType.Value switch
        {
            CoinProductType.ProfileFrame => LocMain.Text("season_pass_reward_profile_frame", name),
            CoinProductType.Sticker => LocMain.Text("season_pass_reward_sticker", name),
            CoinProductType.Tileset => LocMain.Text("season_pass_reward_tile_style", name),
            CoinProductType.Badge => LocMain.Text("season_pass_reward_badge", name),
            _ => line.Quantity > 1
                ? StoreManager.GetLocalizedStoreProductNameWithQuantity(line.Quantity, line.Product)
                : name,
        };
    }
}
