using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>The look of a box whose content is a surprise.</summary>
[ProtoClass(123)]
public sealed class ProtoMysteryBoxDefinition : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? TitleKey { get; set; }

    /// <summary>How the puppet that opens it is dressed.</summary>
    [ProtoMember(2)]
    public string? SpineSkinName { get; set; }

    [ProtoMember(3)]
    [Address(AddressKind.Picture)]
    public string? IconAddress { get; set; }

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string? OpenIconAddress { get; set; }

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? AlternateIconAddress { get; set; }

    public AssetRef<object>? IconRef => AssetRef.Of(IconAddress);

    public AssetRef<object>? OpenIconRef => AssetRef.Of(OpenIconAddress);

    public AssetRef<object>? AlternateIconRef => AssetRef.Of(AlternateIconAddress);
}
