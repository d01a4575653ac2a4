using Lexaloo.Store;

namespace Lexaloo.Events;

internal static class RaceBox
{
    /// <param name="id">Of the package that a race brings: a box, or a single thing.</param>
    public static IAssetRef<object>? GetIcon(ModelRoot root, string? id)
    {
        var package = root.EconomyManager.GetPackageModel(id);
        return root.MysteryBoxManager.GetMysteryBoxDefinition(package?.ThumbnailImage)?.IconRef
            ?? (
                package?.PackageProducts is [{ ProductIdentifier: var thing }]
                    ? root.RewardsUIManager.GetRewardIcon(new MysteryBoxNormalReward(thing))
                    : null
            );
    }
}
