using System.Runtime.Serialization;

namespace Lexaloo.Solo;

/// <summary>Who comes first among those whose stars aren't all won.</summary>
public enum MasterySurfacingSortOption
{
    [EnumMember(Value = "lowest_bot")]
    LowestBot = 0,

    [EnumMember(Value = "fewest_stars")]
    FewestStars = 1,
}
