using Brisko.ProtoDB;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>When a popup may show.</summary>
[ProtoClass(101)]
public sealed class ProtoPopupContentConfig : ProtoData
{
    [ProtoMember(1)]
    public bool BypassTriggerCooldown { get; set; }

    [ProtoMember(2), JsonProperty("cooldownMins")]
    public long CooldownMinutes { get; set; }

    [ProtoMember(3)]
    public int MinMoves { get; set; }

    [ProtoMember(4)]
    public PopupContentLimit? Limit { get; set; }

    [ProtoMember(5)]
    public long MinAccountAgeInMinutes { get; set; }
}
