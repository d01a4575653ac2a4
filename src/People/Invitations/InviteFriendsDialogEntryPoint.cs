using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>From where the player came to invite somebody.</summary>
public enum InviteFriendsDialogEntryPoint
{
    [EnumMember(Value = "atux")]
    Atux = 0,

    [EnumMember(Value = "deeplink")]
    Deeplink = 2,

    [EnumMember(Value = "feature_carousel")]
    FeatureCarousel = 3,

    [EnumMember(Value = "referral_cell")]
    ReferralCell = 4,
}
