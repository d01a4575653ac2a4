namespace Lexaloo.Store;

/// <summary>Something that may be in a box, from so many to so many.</summary>
public sealed class MysteryBoxInfoDialogCellViewModel : ViewModelBase
{
    private PreviewItem _item = new();

    public IAssetRef<object>? RewardItemImage => _item.Icon;

    public string RewardDescriptionLocKey => _item.DescriptionKey;

    public IReadOnlyDictionary<string, object?> Replacements => _item.Replacements;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _item, out int _))
            base.InitializeInternal(parent, data);
    }
}
