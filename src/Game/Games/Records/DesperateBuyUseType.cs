using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>For what a player gets extra moves.</summary>
public enum DesperateBuyUseType
{
    [EnumMember(Value = "desperate_buy")]
    Regular,

    [EnumMember(Value = "rpp_desperate_buy")]
    RewardsPassPlus,

    [EnumMember(Value = "w2e_desperate_buy")]
    WatchToEarn,
}
