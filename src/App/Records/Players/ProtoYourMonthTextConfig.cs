using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What a card of the report says.</summary>
[ProtoClass(147)]
public sealed class ProtoYourMonthTextConfig : ProtoData
{
    [ProtoMember(1)]
    [RowId(typeof(ProtoYourMonthStatThresholdConfig))]
    public string? ThresholdID { get; set; }

    [ProtoMember(5)]
    [TextKey]
    public string? TopTextLocKey { get; set; }

    [ProtoMember(6)]
    [TextKey]
    public string? BottomTextLocKey { get; set; }

    [ProtoMember(7)]
    [TextKey]
    public string? DescriptionLocKey { get; set; }
}
