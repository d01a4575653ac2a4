/*
 * Takes a package, finds the box that its thumbnail names and lists what a roll may give. Title
 * and picture are looked up at each read, the preview once at initialization.
 */
namespace Lexaloo.Store;

/// <summary>Says what may be in a box.</summary>
public sealed class MysteryBoxInfoDialogViewModel : DialogViewModelBase
{
    private string? _look;

    public string? MysteryBoxName => ModelRoot.MysteryBoxManager.GetTitleLocKey(_look);

    public IAssetRef<object>? MysteryBoxImage => ModelRoot.MysteryBoxManager.GetIconAsset(_look);

    public IReadOnlyList<PreviewItem> PreviewItems { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The experiment may be null, as it is when ShowContentsOfBox opens the dialog.
        if (!ValidateArguments(data, out PackageModel package, out ExvoResult? experiment))
            return;
        base.InitializeInternal(parent, data);
        _look = package.ThumbnailImage;
        PreviewItems = ModelRoot.RewardsUIManager.GetRollPreview(package, experiment);
    }
}
