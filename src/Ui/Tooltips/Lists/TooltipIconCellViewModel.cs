using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

public sealed class TooltipIconCellViewModel : ViewModelBase
{
    private ImageCellInfo? _image;

    public IAssetRef<Sprite>? SpriteToUse => _image?.Sprite;

    public string ImageTextToUse => _image?.ImageText ?? "";

    public string ImageCounterTextToUse => _image?.ImageCounterText ?? "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _image))
            base.InitializeInternal(parent, data);
    }
}
