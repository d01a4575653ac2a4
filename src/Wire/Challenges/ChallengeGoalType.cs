/*
 * Lists the kinds of goal and ties each, but for Invalid, to the text that stands for it in JSON.
 * ChallengeProgress carries one of them as the type of a goal. Names and texts often differ by
 * more than their case, so a conversion has to go through the EnumMember attributes. The numbers
 * run from 0 to 57 without a gap, and a new kind needs one that is still free, since two members
 * with the same number can't be told apart.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

/// <summary>What is to be done for a goal.</summary>
public enum ChallengeGoalType
{
    /// <summary>
    /// Zero, so a goal type that was never set reads as Invalid; it has no text.
    /// </summary>
    Invalid = 0,

    [EnumMember(Value = "any_bonus_tile")]
    AnyBonusTile = 1,

    [EnumMember(Value = "bingo")]
    Bingo = 2,

    /// <summary>
    /// Only the text ends in goal; the same holds for several others, such as
    /// CompleteSoloSeriesLadder.
    /// </summary>
    [EnumMember(Value = "casual_games_goal")]
    CasualGames = 3,

    [EnumMember(Value = "claim_daily_goals")]
    ClaimDailyGoals = 4,

    [EnumMember(Value = "claim_personal_daily_goals_goal")]
    ClaimPersonalDailyGoals = 5,

    /// <summary>
    /// The text doesn't mention the classic game; only the member name does.
    /// </summary>
    [EnumMember(Value = "number_of_moves")]
    ClassicGameMoves = 6,

    /// <summary>
    /// Not to be confused with WordsPlayed, whose text is words_played.
    /// </summary>
    [EnumMember(Value = "words")]
    ClassicGameWords = 7,

    /// <summary>
    /// The text has moves, the name Move.
    /// </summary>
    [EnumMember(Value = "club_mates_moves")]
    ClubMatesMove = 8,

    [EnumMember(Value = "club_collect_x_trophies_goal")]
    ClubCollectXTrophiesGoal = 9,

    [EnumMember(Value = "complete_party_games")]
    CompletePartyGames = 10,

    [EnumMember(Value = "complete_solo_series_ladder_goal")]
    CompleteSoloSeriesLadder = 11,

    /// <summary>
    /// A kind apart from DaysPlayedInPeriod, which doesn't speak of days in a row.
    /// </summary>
    [EnumMember(Value = "consecutive_days_played")]
    ConsecutiveDaysPlayed = 12,

    [EnumMember(Value = "daily_board_goal")]
    DailyBoardGoal = 13,

    [EnumMember(Value = "days_played_in_period")]
    DaysPlayedInPeriod = 14,

    [EnumMember(Value = "defeat_solo_series_bot")]
    DefeatSoloSeriesBot = 15,

    [EnumMember(Value = "discover_games_created")]
    DiscoverGamesCreated = 16,

    /// <summary>
    /// The text is also part of many others, such as games_won, so only a comparison of whole texts
    /// finds the right kind.
    /// </summary>
    [EnumMember(Value = "game")]
    Game = 17,

    [EnumMember(Value = "games_won")]
    GamesWon = 18,

    [EnumMember(Value = "greater_than_point")]
    GreaterThanPoint = 19,

    [EnumMember(Value = "jqxz")]
    Jqxz = 20,

    /// <summary>
    /// Here it is the name that ends in Goal and the text that doesn't, the reverse of CasualGames.
    /// </summary>
    [EnumMember(Value = "lightning_duel_points")]
    LightningDuelPointsGoal = 21,

    [EnumMember(Value = "lightning_duel_win_lose")]
    LightningDuelWinLoseGoal = 22,

    [EnumMember(Value = "multiple_words_in_turn")]
    MultipleWordsInTurn = 23,

    /// <summary>
    /// Two other texts, new_games_created and new_people, begin with this one, so a test by prefix
    /// would mix up three kinds.
    /// </summary>
    [EnumMember(Value = "new")]
    New = 24,

    [EnumMember(Value = "new_games_created")]
    NewGamesCreated = 25,

    [EnumMember(Value = "new_people")]
    NewPeople = 26,

    [EnumMember(Value = "play_consonants")]
    PlayConsonants = 27,

    [EnumMember(Value = "play_letters_from_theme")]
    PlayLettersFromTheme = 28,

    [EnumMember(Value = "play_letters_from_word")]
    PlayLettersFromWord = 29,

    [EnumMember(Value = "play_party_game_moves")]
    PlayPartyGameMoves = 30,

    [EnumMember(Value = "play_party_games")]
    PlayPartyGames = 31,

    [EnumMember(Value = "play_specific_letters")]
    PlaySpecificLetters = 32,

    [EnumMember(Value = "play_vowels")]
    PlayVowels = 33,

    /// <summary>
    /// The text has the singular letter, the name the plural; the same goes for the next kind.
    /// </summary>
    [EnumMember(Value = "play_words_ending_with_letter")]
    PlayWordsEndingWithLetters = 34,

    [EnumMember(Value = "play_words_starting_with_letter")]
    PlayWordsStartingWithLetters = 35,

    /// <summary>
    /// The whole text is also the beginning of play_words_with_letter_n_times.
    /// </summary>
    [EnumMember(Value = "play_words_with_letter")]
    PlayWordsWithLetter = 36,

    [EnumMember(Value = "play_words_with_letter_n_times")]
    PlayWordsWithLetterNTimes = 37,

    /// <summary>
    /// Also the ending of lightning_duel_points, so a test by suffix would mix up the two.
    /// </summary>
    [EnumMember(Value = "points")]
    Points = 38,

    [EnumMember(Value = "quick_play_event_star_goal")]
    QuickPlayEventStar = 39,

    [EnumMember(Value = "quick_play_event_wins_goal")]
    QuickPlayEventWins = 40,

    [EnumMember(Value = "rematch_games_created")]
    RematchGamesCreated = 41,

    [EnumMember(Value = "smart_match_games_created")]
    SmartMatchGamesCreated = 42,

    [EnumMember(Value = "solo_series_challenge_completion_goal")]
    SoloSeriesChallengeCompletion = 43,

    /// <summary>
    /// The text speaks of a solo challenge, the name of a solo series.
    /// </summary>
    [EnumMember(Value = "earn_solo_challenge_mastery_stars_goal")]
    SoloSeriesMasteryStarsGoal = 44,

    /// <summary>
    /// Only the text ends in goal, while the unlock kind below has it in both.
    /// </summary>
    [EnumMember(Value = "solo_series_tier_completion_goal")]
    SoloSeriesTierCompletion = 45,

    [EnumMember(Value = "solo_series_tier_unlock_goal")]
    SoloSeriesTierUnlockGoal = 46,

    [EnumMember(Value = "two_letter")]
    TwoLetter = 47,

    [EnumMember(Value = "use_consumable")]
    UseConsumable = 48,

    [EnumMember(Value = "use_multiple_consumable")]
    UseMultipleConsumable = 49,

    [EnumMember(Value = "weekly_challenge_completion_goal")]
    WeeklyChallengeCompletion = 50,

    [EnumMember(Value = "win_delta_score_game")]
    WinDeltaScoreGame = 51,

    [EnumMember(Value = "word_length")]
    WordLength = 52,

    [EnumMember(Value = "words_played")]
    WordsPlayed = 53,

    [EnumMember(Value = "word_rivals_win_lose")]
    WordRivalsWinLose = 54,

    [EnumMember(Value = "word_search_games_complete")]
    WordSearchGamesComplete = 55,

    [EnumMember(Value = "complete_vadev_ideve_games")]
    CompleteVadevIdeveGames = 56,

    [EnumMember(Value = "complete_legendary_ladder_level")]
    CompleteLegendaryLadderLevel = 57,
}
