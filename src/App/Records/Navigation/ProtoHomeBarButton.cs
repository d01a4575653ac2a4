using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A button in the bar above the games. It shows while its feature says so.</summary>
[ProtoClass(553)]
public sealed class ProtoHomeBarButton : ProtoData
{
    /// <summary>The lowest stands farthest from the player's picture.</summary>
    [ProtoMember(1)]
    public int Place { get; set; }

    [ProtoMember(2)]
    [Address(AddressKind.Picture)]
    public string? Icon { get; set; }

    public AssetRef<object>? IconRef => AssetRef.Of(Icon);
}
