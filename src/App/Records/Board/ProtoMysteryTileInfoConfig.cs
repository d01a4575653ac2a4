using Brisko.ProtoDB;
using Lexaloo.Simulation.Board;

namespace Lexaloo.App;

/// <summary>What the player is told about a square that hides something.</summary>
[ProtoClass(142)]
public sealed class ProtoMysteryTileInfoConfig : ProtoData
{
    [ProtoMember(1)]
    public BoardBonusTileType TileType { get; set; }

    [ProtoMember(2)]
    [TextKey]
    public string? Title { get; set; }

    [ProtoMember(3)]
    [TextKey]
    public string? Description { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(4)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Gameboard" : value;
    } = "Gameboard";

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? IconAddress { get; set; }

    public AssetRef<object>? IconRef => AssetRef.Of(IconAddress);
}
