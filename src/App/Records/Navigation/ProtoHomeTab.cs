using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A tab of the home screen.</summary>
[ProtoClass(111)]
public sealed class ProtoHomeTab : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? TabNameLocKey { get; set; }

    [ProtoMember(2)]
    [StoredOnly]
    public NavigationTabStyle TabStyle { get; set; }

    [ProtoMember(3)]
    [Address(AddressKind.Template)]
    public string? PrefabPath { get; set; }

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string? SelectedSprite { get; set; }

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? UnSelectedSprite { get; set; }

    [ProtoMember(6)]
    public NavigationRoute NavigationRoute { get; set; }

    [ProtoMember(7)]
    public string? TabName { get; set; }

    [ProtoMember(8)]
    public bool DisableScaleAnimation { get; set; }

    [ProtoMember(9)]
    public bool DisableGlowEffect { get; set; }

    public AssetRef<object>? SelectedSpriteRef => AssetRef.Of(SelectedSprite);

    public AssetRef<object>? UnselectedSpriteRef => AssetRef.Of(UnSelectedSprite);
}
