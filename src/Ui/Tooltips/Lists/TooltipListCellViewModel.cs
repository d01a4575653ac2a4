using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

public sealed class TooltipListCellViewModel : ViewModelBase
{
    private TooltipListData? _line;

    public IAssetRef<Sprite>? SpriteToUse => _line?.Sprite;

    public LocKey? Text => _line?.Text;

    public IReadOnlyDictionary<string, object?>? Replacements => _line?.Replacements;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _line))
            base.InitializeInternal(parent, data);
    }
}
