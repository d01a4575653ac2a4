/*
 * Ties each action to the word that stands for it in a link, which is also what rows are matched
 * with.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>What a link asks for.</summary>
public enum DeepLinkAction
{
    /// <summary>
    /// Also given to links that name no action.
    /// </summary>
    [EnumMember(Value = "undefined_action")]
    Undefined,

    [EnumMember(Value = "chat")]
    Chat,

    [EnumMember(Value = "create")]
    Create,

    [EnumMember(Value = "discover")]
    Discover,

    [EnumMember(Value = "game")]
    Game,

    [EnumMember(Value = "navigate")]
    Navigate,

    [EnumMember(Value = "open")]
    Open,
}
