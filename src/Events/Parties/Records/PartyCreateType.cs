/*
 * The kind of match as the service is asked for it, in text.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Events;

public enum PartyCreateType
{
    Invalid = 0,

    [EnumMember(Value = "QuickPlayEvent")]
    QuickPlayEvent = 1,

    [EnumMember(Value = "NonQuickPlayEvent")]
    NonQuickPlayEvent = 2,
}
