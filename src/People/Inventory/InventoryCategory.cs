using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>A kind of the player's things, with a heading of its own.</summary>
public enum InventoryCategory
{
    [EnumMember(Value = "awards")]
    Awards = 0,

    [EnumMember(Value = "cosmetics")]
    Cosmetics = 1,
}
