namespace Lexaloo.Events;

/// <summary>One of the things that a square may hide.</summary>
public sealed class MysteryTileInfoCellViewModel : ViewModelBase
{
    private ProtoMysteryTileInfoConfig _surprise = null!;

    public IAssetRef<object>? TileIcon => _surprise.IconRef;

    public string LocPackage => _surprise.LocPackage;

    public string TitleKey => _surprise.Title ?? "";

    public string Description => SurpriseTexts.Describe(_surprise, ModelRoot);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _surprise = (ProtoMysteryTileInfoConfig)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
