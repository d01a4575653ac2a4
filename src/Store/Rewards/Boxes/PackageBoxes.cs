namespace Lexaloo.Store;

/// <summary>How the boxes look that are named by their packages.</summary>
public static class PackageBoxes
{
    extension(ModelRoot root)
    {
        /// <summary>Says what may be in it. Of a single thing its picture tells all.</summary>
        public void ShowContentsOfBox(string? packageId)
        {
            if (
                root.EconomyManager.GetPackageModel(packageId) is { } box
                && root.MysteryBoxManager.GetMysteryBoxDefinition(box.ThumbnailImage) is not null
            )
                root.DialogManager.SpawnDialogWithData<MysteryBoxInfoDialogViewModel>(box, null);
        }

        public IAssetRef<object>? GetIconOfBox(string? packageId) =>
            root.GetLookOfBox(packageId) is { } look ? root.MysteryBoxManager.GetIconAsset(look) : null;

        public IAssetRef<object>? GetOpenIconOfBox(string? packageId) =>
            root.GetLookOfBox(packageId) is { } look ? root.MysteryBoxManager.GetOpenIconAsset(look) : null;

        private string? GetLookOfBox(string? packageId) =>
            packageId is null ? null : root.EconomyManager.GetPackageModel(packageId)?.ThumbnailImage;
    }
}
