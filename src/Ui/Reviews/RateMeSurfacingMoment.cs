using System.Runtime.Serialization;

namespace Lexaloo.Ui;

/// <summary>After what the player may be asked what he thinks of the game.</summary>
public enum RateMeSurfacingMoment
{
    [EnumMember(Value = "none")]
    None = 0,

    [EnumMember(Value = "game_won")]
    GameWon = 1,

    [EnumMember(Value = "move_score")]
    MoveScore = 2,

    [EnumMember(Value = "store_purchase")]
    StorePurchase = 3,
}
