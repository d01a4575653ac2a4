using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum AchievementCategory
{
    Invalid = 0,

    [EnumMember(Value = "all")]
    All = 1,

    [EnumMember(Value = "friends")]
    Friends = 2,

    [EnumMember(Value = "games")]
    Games = 3,

    [EnumMember(Value = "trials")]
    Trials = 4,

    [EnumMember(Value = "words")]
    Words = 5,
}
