/*
 * Names the ways to win trophies, each with its text in serialized data. The numbers matter too:
 * SortedTrophySources orders by them, except for one word and a scene that can be watched, so
 * renumbering would rearrange the cards.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Clubs;

/// <summary>What brings trophies to a club.</summary>
public enum TrophySourcesType
{
    /// <summary>
    /// What an unset value holds; it has no serialized text of its own.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "classic_game_end_of_game")]
    TrophySourceClassicEndOfGame = 1,

    [EnumMember(Value = "classic_game_cumulative_score")]
    TrophySourceClassicGameCumulativeScore = 2,

    [EnumMember(Value = "solo_challenge_game_cumulative_mastery_stars")]
    TrophySourceSoloChallengeGameCumulativeMasteryStars = 3,

    [EnumMember(Value = "solo_challenge_game_defeat_bot")]
    TrophySourceSoloChallengeGameDefeatBot = 4,

    [EnumMember(Value = "watch_to_earn")]
    TrophySourceWatchToEarn = 5,

    [EnumMember(Value = "daily_puzzle")]
    TrophySourceDailyPuzzle = 6,

    [EnumMember(Value = "daily_login")]
    TrophySourceDailyLogin = 7,

    [EnumMember(Value = "one_word")]
    TrophySourceOneWord = 8,

    [EnumMember(Value = "dedid_adozav")]
    TrophySourceDedidAdozav = 9,

    [EnumMember(Value = "word_search")]
    TrophySourceWordSearch = 10,

    [EnumMember(Value = "crosswords")]
    TrophySourceCrosswords = 11,
}
