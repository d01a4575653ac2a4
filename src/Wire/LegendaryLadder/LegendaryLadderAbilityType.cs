using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What an ability does in the games of a run.</summary>
public enum LegendaryLadderAbilityType
{
    Invalid = 0,

    /// <summary>Points for a move that makes so many words.</summary>
    [EnumMember(Value = "multi_word")]
    MultiWordCombo = 1,

    /// <summary>Points on each tile of a letter.</summary>
    [EnumMember(Value = "upgrade_letter")]
    UpgradeLetter = 2,

    /// <summary>Points for each word of so many letters.</summary>
    [EnumMember(Value = "word_length")]
    WordLength = 3,

    /// <summary>Shows which letters a blank can be.</summary>
    [EnumMember(Value = "blank_check")]
    BlankCheck = 4,

    /// <summary>Points on tiles that stay in the rack.</summary>
    [EnumMember(Value = "simmer")]
    Simmer = 5,

    /// <summary>Takes points off the opponent's moves.</summary>
    [EnumMember(Value = "bot_attack")]
    BotAttack = 6,

    /// <summary>Points for the first moves of a game.</summary>
    [EnumMember(Value = "little_help")]
    LittleHelp = 7,

    /// <summary>Is never offered, since nothing tells what it does.</summary>
    [EnumMember(Value = "reveal")]
    Reveal = 8,
}
