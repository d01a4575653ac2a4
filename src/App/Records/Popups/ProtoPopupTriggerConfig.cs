using Brisko.ProtoDB;
using Newtonsoft.Json;

namespace Lexaloo.App;

/// <summary>A moment at which popups may show.</summary>
[ProtoClass(100)]
public sealed class ProtoPopupTriggerConfig : ProtoData
{
    /// <summary>The popups that are asked, the first one that is ready shows.</summary>
    [ProtoMember(1)]
    public string[] PopupPriority { get; set; } = [];

    [ProtoMember(2), JsonProperty("cooldownMins")]
    public int CooldownMinutes { get; set; }
}
