using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A dialog that can be opened by its id.</summary>
[ProtoClass(103)]
public sealed class ProtoDialog : ProtoPrefab
{
    /// <summary>The class of its view model.</summary>
    [ProtoMember(40)]
    [ClassName]
    public string? TypeName { get; set; }

    /// <summary>The static method of that class that tells whether the dialog may show; without one it always may.</summary>
    [ProtoMember(41)]
    public string? ShouldShowFunction { get; set; }

    /// <summary>Whether it may be closed without the player.</summary>
    [ProtoMember(42)]
    public bool EligibleToBeAutomaticallyClosed { get; set; }

    [ProtoMember(43)]
    public BlockerVariant BlockerVariant { get; set; }

    [ProtoMember(44)]
    public BlockerType BlockerType { get; set; }

    [ProtoMember(45)]
    public DialogSpawnLocation SpawnLocation { get; set; }

    /// <summary>The name by which links open it.</summary>
    [ProtoMember(46)]
    public string? DeepLinkName { get; set; }

    [ProtoMember(47)]
    public bool ShouldPreloadOnStart { get; set; }

    [ProtoMember(48)]
    public InventoryBarType InventoryHUDBarType { get; set; }
}
