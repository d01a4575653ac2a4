using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Which numbers of a report go first.</summary>
[ProtoClass(145)]
public sealed class ProtoYourMonthStatConfig : ProtoData
{
    [ProtoMember(1)]
    public int PriorityMonthly { get; set; }

    [ProtoMember(2)]
    public int PriorityYearly { get; set; }
}
