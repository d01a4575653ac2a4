using System.Runtime.Serialization;

namespace Lexaloo.App;

/// <summary>The parts of a player's data that can be fetched alone.</summary>
public enum UserDataFieldSet
{
    [EnumMember(Value = "default")]
    All = 0,

    [EnumMember(Value = "daily_calendar")]
    DailyCalendarV1 = 1,

    [EnumMember(Value = "eula")]
    Eula = 2,

    [EnumMember(Value = "favorite_friends")]
    FavoriteFriends = 3,

    [EnumMember(Value = "referral")]
    Referral = 4,

    [EnumMember(Value = "subscription")]
    Subscription = 5,

    [EnumMember(Value = "tapjoy")]
    Tapjoy = 6,

    [EnumMember(Value = "qstore")]
    QStore = 7,
}
