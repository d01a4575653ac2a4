using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a request about clubs has ended.</summary>
public enum GuildResponseStatusCode
{
    Invalid = 0,

    [EnumMember(Value = "error")]
    Error = 1,

    [EnumMember(Value = "fail")]
    Fail = 2,

    [EnumMember(Value = "success")]
    Success = 3,
}
