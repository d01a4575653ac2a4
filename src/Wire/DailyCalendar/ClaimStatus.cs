using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a day of the calendar stands.</summary>
public enum ClaimStatus
{
    Unknown = 0,

    [EnumMember(Value = "claimed")]
    Claimed = 1,

    /// <summary>Of an earlier day, it is gone.</summary>
    [EnumMember(Value = "unclaimed")]
    Unclaimed = 2,

    [EnumMember(Value = "upcoming")]
    Upcoming = 3,
}
