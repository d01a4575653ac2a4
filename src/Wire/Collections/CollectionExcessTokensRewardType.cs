using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What left-over tokens can become.</summary>
public enum CollectionExcessTokensRewardType
{
    [EnumMember(Value = "coins")]
    Coins = 0,

    [EnumMember(Value = "hindsight")]
    Hindsight = 1,

    /// <summary>Pieces of a tile style.</summary>
    [EnumMember(Value = "paint")]
    Paint = 2,

    [EnumMember(Value = "wordfinder")]
    Wordfinder = 3,
}
