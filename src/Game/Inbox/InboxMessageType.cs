using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>What the button of a message does.</summary>
public enum InboxMessageType
{
    Invalid,

    [EnumMember(Value = "deeplink")]
    Deeplink,

    [EnumMember(Value = "iap")]
    IAP,

    [EnumMember(Value = "reward")]
    Reward,
}
