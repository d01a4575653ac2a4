using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A hint with pictures.</summary>
public sealed class ImageGridTooltipViewModel : TooltipViewModel
{
    public IReadOnlyList<ImageCellInfo> ImageInfoList { get; private set; } = [];

    /// <param name="data">The pictures, alone or with their texts.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        switch (data)
        {
            case [IReadOnlyList<ImageCellInfo> cells]:
                ImageInfoList = cells;
                break;
            case [IReadOnlyList<IAssetRef<Sprite>?> pictures]:
                ImageInfoList = [.. pictures.OfType<IAssetRef<Sprite>>().Select(static one => new ImageCellInfo(one))];
                break;
            default:
                Log<ImageGridTooltipViewModel>.Error(
                    "Failed to get tooltip icon data for type {0}",
                    data.FirstOrDefault()?.GetType()
                );
                return;
        }
        base.InitializeInternal(parent, []);
    }

    protected override void NotifyProperties()
    {
        NotifyPropertyChanged(nameof(ImageInfoList));
        base.NotifyProperties();
    }
}
