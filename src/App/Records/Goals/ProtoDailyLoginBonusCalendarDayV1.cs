using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A day of the calendar. It stands inside it and has no id.</summary>
public sealed class ProtoDailyLoginBonusCalendarDayV1
{
    [ProtoMember(1)]
    [StoredOnly]
    public string RewardType { get; set; } = "coin_product";

    [ProtoMember(2)]
    public string IdReward { get; set; } = "lxo3_daily_login_bonus_coin";

    [ProtoMember(3)]
    [StoredOnly]
    public string ImageName { get; set; } = "icon_reward_coin_dlb";

    [ProtoMember(4)]
    public int Quantity { get; set; }

    [ProtoMember(5)]
    public int Day { get; set; }

    [ProtoMember(6)]
    [StoredOnly]
    public bool IsMilestone { get; set; }
}
