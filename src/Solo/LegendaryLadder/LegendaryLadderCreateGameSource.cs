/*
 * Lists the places from which a ladder game can be started, each with the text for serializers
 * that honour EnumMember; it can differ from the member's name, as "eog_screen" does for
 * EndOfGameScreen.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Solo;

/// <summary>Where the player came from to a game on the ladder.</summary>
public enum LegendaryLadderCreateGameSource
{
    [EnumMember(Value = "ladder")]
    Ladder = 0,

    [EnumMember(Value = "carousel")]
    EventCarousel = 1,

    [EnumMember(Value = "eventtab")]
    EventTab = 2,

    [EnumMember(Value = "popup")]
    Popup = 3,

    [EnumMember(Value = "inbox")]
    Inbox = 4,

    [EnumMember(Value = "atux")]
    ATUX = 5,

    [EnumMember(Value = "yourturn")]
    YourTurnAutoStart = 6,

    [EnumMember(Value = "eog_screen")]
    EndOfGameScreen = 7,

    [EnumMember(Value = "end_of_run")]
    EndOfRunStatsScreen = 8,
}
