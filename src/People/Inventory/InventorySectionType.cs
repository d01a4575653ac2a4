/*
 * Names the rows of the inventory; InventoryUIManager parses configured names into them, so the
 * strings must match that configuration.
 */
using System.Runtime.Serialization;

namespace Lexaloo.People;

/// <summary>A row of the player's things.</summary>
public enum InventorySectionType
{
    [EnumMember(Value = "badges")]
    Badges = 0,

    [EnumMember(Value = "collections")]
    Collections = 1,

    [EnumMember(Value = "profile_frames")]
    ProfileFrames = 2,

    [EnumMember(Value = "stickers")]
    Stickers = 3,

    [EnumMember(Value = "tile_styles")]
    TilesStyles = 4,
}
