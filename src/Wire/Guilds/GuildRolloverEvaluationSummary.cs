/*
 * Ties each outcome of a week to its text in JSON; Invalid has no text of its own and is the
 * default, 0.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>Where a week has brought a club.</summary>
public enum GuildRolloverEvaluationSummary
{
    Invalid = 0,

    [EnumMember(Value = "demoted")]
    Demoted = 1,

    [EnumMember(Value = "inactive_demoted")]
    InactiveDemoted = 2,

    [EnumMember(Value = "promoted")]
    Promoted = 3,

    [EnumMember(Value = "unchanged")]
    Unchanged = 4,
}
