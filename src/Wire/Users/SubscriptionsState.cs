/*
 * Ties subscription states to wire texts; only the default, Invalid, has none.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum SubscriptionsState
{
    Invalid = 0,

    [EnumMember(Value = "active")]
    Active = 1,

    [EnumMember(Value = "inactive")]
    Inactive = 2,
}
