using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>By what players are compared.</summary>
public enum LeaderboardMetric
{
    [EnumMember(Value = "average_word_points")]
    AverageWordPoints = 0,

    /// <summary>The week's points, among all.</summary>
    [EnumMember(Value = "global")]
    Global = 1,

    /// <summary>The week's points, among friends.</summary>
    [EnumMember(Value = "total_points")]
    TotalPoints = 2,
}
