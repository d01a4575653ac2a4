using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What the sign of the rewards pass shows in one of its states.</summary>
[ProtoClass(138)]
public sealed class ProtoRewardsPassAlertsConfig : ProtoPrefab
{
    [ProtoMember(50)]
    public RewardsPassHudAlertState RewardsPassAlertState { get; set; }
}
