using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>When a player has played enough for a report.</summary>
[ProtoClass(144)]
public sealed class ProtoYourMonthReportConfig : ProtoData
{
    [ProtoMember(1)]
    public int MinRequiredMoves { get; set; }
}
