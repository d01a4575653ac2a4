using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>How strong an ability is, the weakest first.</summary>
public enum LegendaryLadderRarity
{
    Invalid = 0,

    [EnumMember(Value = "r1")]
    R1 = 1,

    [EnumMember(Value = "r2")]
    R2 = 2,

    [EnumMember(Value = "r3")]
    R3 = 3,

    [EnumMember(Value = "r4")]
    R4 = 4,
}
