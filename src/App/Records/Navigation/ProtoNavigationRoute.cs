using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A place that the player can be led to.</summary>
[ProtoClass(117)]
public sealed class ProtoNavigationRoute : ProtoData
{
    [ProtoMember(1)]
    public NavigationRoute Route { get; set; }

    [ProtoMember(2)]
    public NavigationRoot Root { get; set; }

    [ProtoMember(3)]
    [RowId(typeof(ProtoDialog))]
    public string? DialogId { get; set; }

    [ProtoMember(4)]
    public string? HomeTabName { get; set; }

    /// <summary>Whether there is no way back from it.</summary>
    [ProtoMember(5)]
    public bool Destructive { get; set; }

    /// <summary>What has to be downloaded before it opens.</summary>
    [ProtoMember(6)]
    public CheckpointLocation? DlcCheckpointLocation { get; set; }

    [ProtoMember(7)]
    public string? DlcStatClassValue { get; set; }

    public ProtoHomeTab? GetHomeTab(IEnumerable<ProtoHomeTab?> tabs) =>
        tabs.FirstOrDefault(tab => tab?.TabName == HomeTabName);
}
