using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>From which value on a number is worth a card.</summary>
[ProtoClass(146)]
public sealed class ProtoYourMonthStatThresholdConfig : ProtoData
{
    [ProtoMember(1)]
    [RowId(typeof(ProtoYourMonthStatConfig))]
    public string? StatID { get; set; }

    [ProtoMember(2)]
    public ReportType ReportType { get; set; }

    [ProtoMember(3)]
    public int Threshold { get; set; }

    [ProtoMember(4)]
    public CardSize CardSize { get; set; }
}
