using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;

namespace Lexaloo.App;

/// <summary>A choice of tabs for the home screen. Of those that fit the player, the one of the highest priority shows.</summary>
[ProtoClass(110)]
public sealed class ProtoHomeTabConfig : ProtoData
{
    [ProtoMember(1)]
    [RowId(typeof(ProtoHomeTab))]
    public string[] TabIds { get; set; } = [];

    [ProtoMember(2)]
    public ProtoExpression? ValidExpression { get; set; }

    [ProtoMember(3)]
    public int Priority { get; set; }

    [ProtoMember(4)]
    [RowId(typeof(ProtoHomeTab))]
    public string? StartingTabId { get; set; }

    /// <summary>The tabs that count as home.</summary>
    [ProtoMember(5)]
    public string[] TabNames { get; set; } = [];

    /// <summary>The tabs in their order, with a gap where one is missing.</summary>
    public ProtoHomeTab?[] GetTabs(IProtoDatabase database) => database.GetAll<ProtoHomeTab>(TabIds);
}
