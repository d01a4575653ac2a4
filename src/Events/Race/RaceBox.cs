namespace Lexaloo.Events;

internal static class RaceBox
{
    /// <param name="package">That a race brings.</param>
    public static IAssetRef<object>? GetIcon(ModelRoot root, string? package) =>
        root
            .MysteryBoxManager.GetMysteryBoxDefinition(root.EconomyManager.GetPackageModel(package)?.ThumbnailImage)
            ?.IconRef;
}
