using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What the player gets instead of a piece that they have already.</summary>
[ProtoClass(139)]
public sealed class ProtoCollectionsExcessRewardDefinition : ProtoData
{
    [ProtoMember(1)]
    [StoredOnly]
    public string? NameLocKey { get; set; }

    [ProtoMember(2)]
    [Address(AddressKind.Picture)]
    public string? IconAddress { get; set; }

    public AssetRef<object>? IconRef => AssetRef.Of(IconAddress);
}
