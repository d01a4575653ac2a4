namespace Lexaloo.Goals;

/// <summary>A prize on a level of the season.</summary>
/// <param name="Level">As the back end counts them, from 0.</param>
/// <param name="IsVip">It is for whoever has the gold pass.</param>
public sealed record RewardsPassRewardModel(int Level, bool IsVip, PackageModel Package)
{
    public PackageProductInstanceModel? Line => Package.PackageProducts.FirstOrDefault();

    public string? FirstProductIdentifier => Line?.ProductIdentifier;

    public AssetRef<object>? Icon => Line?.Product.ClientDefinition?.IconRef;

    public int Quantity => Line?.Quantity ?? 0;

    public string Name => Line?.Product.GetLocalizedProductName() ?? "";
}
