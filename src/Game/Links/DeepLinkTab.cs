/*
 * Names the tabs for both lx_tab and lx_store_tab_index; one list serves several screens, so not
 * every member suits each of them.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>A tab that a link opens.</summary>
public enum DeepLinkTab
{
    /// <summary>
    /// Is 0, the default; a link that names no tab leaves the property null.
    /// </summary>
    Undefined,

    [EnumMember(Value = "coins")]
    Coins,

    [EnumMember(Value = "powerups")]
    Powerups,

    [EnumMember(Value = "premiums")]
    Premiums,

    [EnumMember(Value = "inventory")]
    Inventory,

    [EnumMember(Value = "profile")]
    Profile,

    [EnumMember(Value = "average_word_points")]
    AverageWordPoints,

    [EnumMember(Value = "global")]
    Global,

    [EnumMember(Value = "total_points")]
    TotalPoints,

    [EnumMember(Value = "all")]
    All,

    [EnumMember(Value = "friends")]
    Friends,

    [EnumMember(Value = "games")]
    Games,

    [EnumMember(Value = "trials")]
    Trials,

    [EnumMember(Value = "words")]
    Words,

    [EnumMember(Value = "leaderboard")]
    Leaderboard,

    /// <summary>
    /// Written with a capital, as is "Store", while the other texts are in lower case.
    /// </summary>
    [EnumMember(Value = "Chat")]
    Chat,

    [EnumMember(Value = "Store")]
    Store,

    [EnumMember(Value = "create")]
    Create,

    [EnumMember(Value = "discover")]
    Discover,
}
