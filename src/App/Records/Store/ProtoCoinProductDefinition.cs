/*
 * Stores the name and pictures of a coin product. Addresses are kept as plain text, and each Ref
 * property wraps its own address in an AssetRef anew whenever it is read.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>How something that costs coins is shown.</summary>
[ProtoClass(124)]
public sealed class ProtoCoinProductDefinition : ProtoData
{
    [ProtoMember(1)]
    [TextKey]
    public string? NameLocKey { get; set; }

    [ProtoMember(2)]
    [Address(AddressKind.Picture)]
    public string? IconAddress { get; set; }

    [ProtoMember(3)]
    [Address(AddressKind.Picture)]
    public string? RewardIconAddress { get; set; }

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string? BundledContentIconAddress { get; set; }

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? InventoryHUDIconAddress { get; set; }

    /// <summary>
    /// Read NameLocPackage instead, which fills in the default.
    /// </summary>
    [ProtoMember(10)]
    public string? NameLocPackageOverride { get; set; }

    /// <summary>The experiment and its variable without which nobody can win it, as "lxo3_crosswords.enabled".</summary>
    [ProtoMember(11)]
    public string? Switch { get; set; }

    public AssetRef<object>? IconRef => AssetRef.Of(IconAddress);

    public AssetRef<object>? RewardIconRef => AssetRef.Of(RewardIconAddress);

    public AssetRef<object>? BundledContentIconRef => AssetRef.Of(BundledContentIconAddress);

    public AssetRef<object>? InventoryHUDIconRef => AssetRef.Of(InventoryHUDIconAddress);

    /// <summary>
    /// Null and empty both give "Main", so callers never see null; a text of spaces counts as an
    /// override and is returned as it stands.
    /// </summary>
    public string NameLocPackage => string.IsNullOrEmpty(NameLocPackageOverride) ? "Main" : NameLocPackageOverride;
}
