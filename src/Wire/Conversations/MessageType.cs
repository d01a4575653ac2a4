/*
 * Tells the kinds of conversation messages apart, as the type in ConversationMessageMeta. Each
 * member but None carries its wire text in EnumMember, so members can be renamed freely but those
 * texts can't.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a message of a conversation is.</summary>
public enum MessageType
{
    /// <summary>
    /// The default of the enum, without a wire text of its own.
    /// </summary>
    None = 0,

    /// <summary>A sticker that was chosen in the talk or came with a move.</summary>
    [EnumMember(Value = "gameboardSticker")]
    GameboardSticker = 1,

    [EnumMember(Value = "guildJoin")]
    GuildJoin = 2,

    [EnumMember(Value = "guildJoinRequest")]
    GuildJoinRequest = 3,

    [EnumMember(Value = "guildKick")]
    GuildKick = 4,

    [EnumMember(Value = "guildLeave")]
    GuildLeave = 5,

    [EnumMember(Value = "guildPromote")]
    GuildPromote = 6,

    [EnumMember(Value = "guildPromoteOfficer")]
    GuildPromoteOfficer = 7,

    /// <summary>
    /// The wire text lacks the "guild" that the member's name has.
    /// </summary>
    [EnumMember(Value = "boostPurchased")]
    GuildBoostPurchase = 8,

    [EnumMember(Value = "guildStartGameRequest")]
    GuildStartGameRequest = 9,

    [EnumMember(Value = "plaintext")]
    Plaintext = 10,

    [EnumMember(Value = "sticker")]
    Sticker = 11,

    [EnumMember(Value = "guildDailyPuzzleResult")]
    GuildDailyPuzzleResult = 12,

    [EnumMember(Value = "guildInactivityRemoval")]
    GuildInactivityRemoval = 13,

    /// <summary>
    /// Here too the text differs from the name, so don't derive one from the other.
    /// </summary>
    [EnumMember(Value = "guildsOneWordLeaderboard")]
    GuildOneWordResult = 14,
}
