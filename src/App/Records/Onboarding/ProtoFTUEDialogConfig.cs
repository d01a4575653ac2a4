using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>An introduction of several pages.</summary>
[ProtoClass(125)]
public sealed class ProtoFTUEDialogConfig : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? TitleKey { get; set; }

    [ProtoMember(2)]
    [TextKey]
    public string? BannerLocKey { get; set; }

    [ProtoMember(3)]
    [RowId(typeof(ProtoFTUEDialogContent))]
    public string[] ContentPrefabs { get; set; } = [];

    [ProtoMember(4)]
    public bool ShowPagination { get; set; }

    [ProtoMember(5)]
    public bool ShowNavigationArrows { get; set; }

    [ProtoMember(6)]
    public bool ShowCloseButton { get; set; }

    [ProtoMember(7)]
    [TextKey]
    public string? ButtonKey { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(8)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(9)]
    [Address(AddressKind.Picture)]
    public string AssetTitle { get; set; } = "";

    [ProtoMember(10)]
    public bool ShowNotNowButton { get; set; }

    /// <summary>Each language but English has a title picture of its own: "title_de" beside "title".</summary>
    [ProtoMember(11)]
    public bool LocalizeAssetTitle { get; set; }

    /// <summary>The pages in their order, with a gap where one is missing.</summary>
    public ProtoFTUEDialogContent?[] GetContentPanels(IProtoDatabase database) =>
        database.GetAll<ProtoFTUEDialogContent>(ContentPrefabs);
}
