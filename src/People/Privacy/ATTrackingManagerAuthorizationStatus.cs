using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>What the player has told the system of being followed across apps.</summary>
public enum ATTrackingManagerAuthorizationStatus
{
    [EnumMember(Value = "notDetermined")]
    NotDetermined = -1,

    [EnumMember(Value = "restricted")]
    Restricted = 1,

    [EnumMember(Value = "denied")]
    Denied = 2,

    [EnumMember(Value = "authorized")]
    Authorized = 3,
}
