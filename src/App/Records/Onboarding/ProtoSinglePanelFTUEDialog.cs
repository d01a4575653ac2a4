using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>An introduction of up to three pictures on one page.</summary>
[ProtoClass(143)]
public sealed class ProtoSinglePanelFTUEDialog : ProtoData
{
    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(1)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(2)]
    [TextKey]
    public string? TitleKey { get; set; }

    [ProtoMember(3)]
    [TextKey]
    public string? SubTitleKey { get; set; }

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string? Panel1Image { get; set; }

    [ProtoMember(5)]
    [TextKey]
    public string? Panel1Title { get; set; }

    [ProtoMember(6)]
    [Address(AddressKind.Picture)]
    public string? Panel2Image { get; set; }

    [ProtoMember(7)]
    [TextKey]
    public string? Panel2Title { get; set; }

    [ProtoMember(8)]
    [Address(AddressKind.Picture)]
    public string? Panel3Image { get; set; }

    [ProtoMember(9)]
    [TextKey]
    public string? Panel3Title { get; set; }

    [ProtoMember(10)]
    [TextKey]
    public string ButtonLocKey { get; set; } = "dialog_continue";

    public AssetRef<object>? Panel1Ref => AssetRef.Of(Panel1Image);

    public AssetRef<object>? Panel2Ref => AssetRef.Of(Panel2Image);

    public AssetRef<object>? Panel3Ref => AssetRef.Of(Panel3Image);
}
